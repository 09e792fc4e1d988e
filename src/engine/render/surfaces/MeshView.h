#pragma once

#include <optional>

#include "engine/math/Vec2.h"
#include "engine/render/StagePart.h"
#include "engine/render/surfaces/Surface.h"

namespace engine {

/// Triangles made while the game runs.
struct MeshData {
    std::vector<Vec3> vertices;
    std::vector<Vec2> uv;        ///< as many as vertices, or none
    std::vector<Color> colors;   ///< as many as vertices, or none
    std::vector<int> triangles;  ///< three vertices each

    Bounds GetBounds() const;
};

/// Shows such triangles where its object is. They are seen from both sides.
class MeshView final : public Visual {
    DECLARE_COMPONENT()

    float FIELD(lit, 1, "of the light of its place", {0, 1});  ///< 0: as bright by night as by day
    int FIELD(sortingOrder);                                   ///< later ones are drawn over earlier ones

public:
    /// It must live as long as it is shown; say so when it has changed.
    void SetMesh(const MeshData* value);
    void MeshChanged() { RefreshLater(); }
    void SetLit(float value) { lit = value, RefreshLater(); }
    void SetSortingOrder(int value) { sortingOrder = value, RefreshLater(); }

    Bounds WorldBounds() const override;

private:
    void Show(Stage& stage) override { surface.emplace(stage); }
    void Hide() override { surface.reset(); }
    void Refresh() override;

    const MeshData* mesh = nullptr;
    std::optional<Surface> surface;
};

}  // namespace engine
