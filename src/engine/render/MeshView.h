#pragma once

#include <optional>

#include "engine/math/Vec2.h"
#include "engine/render/StagePart.h"
#include "engine/render/Surface.h"

namespace engine {

/// Triangles made while the game runs.
struct MeshData {
    std::vector<Vec3> vertices;
    std::vector<Vec2> uv;        ///< as many as vertices, or none
    std::vector<Color> colors;   ///< as many as vertices, or none
    std::vector<int> triangles;  ///< three vertices each

    Bounds GetBounds() const;
};

/// Shows such triangles where its object is. They are seen from both sides and take the light of their place.
class MeshView final : public Visual {
    COMPONENT()

public:
    /// It must live as long as it is shown; say so when it has changed.
    void SetMesh(const MeshData* value);
    void MeshChanged() { RefreshLater(); }

    Bounds WorldBounds() const override;

private:
    void Show(Stage& stage) override { surface.emplace(stage).lit = 1; }
    void Hide() override { surface.reset(); }
    void Refresh() override;

    const MeshData* mesh = nullptr;
    std::optional<Surface> surface;
};

}  // namespace engine
