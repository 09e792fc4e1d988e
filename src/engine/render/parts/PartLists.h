#pragma once

#include <vector>

#include "engine/render/camera/Frustum.h"
#include "engine/render/models/Model.h"
#include "engine/render/parts/HiddenTest.h"
#include "engine/render/parts/PartData.h"
#include "engine/render/parts/ShapeMeshes.h"
#include "engine/render/parts/SightLine.h"

namespace engine {

class ModelInstance;
class PartCloud;
class Stage;
class Texture;

/// The parts that a view shows, sorted by how they are drawn, near ones first.
class PartLists {
public:
    /// Forgets what it held. What is too small in the picture is left out, and edges that nobody sees are plain.
    void Collect(const Stage& stage, const View& view, unsigned layers, const SightLine& toSubject = {});
    enum class Shadows { All, Kept, NotKept };
    /// What throws shadows into a flat view from the sun.
    void CollectShadows(const Stage& stage, const View& fromSun, unsigned layers, Shadows which);

    /// A part with a pattern of its own.
    struct Patterned {
        PartMesh mesh;
        PartData part;
        const Texture* pattern;
    };
    const std::vector<Patterned>& WithPattern() const { return patterned; }
    const std::vector<PartData>& Solid(PartMesh mesh) const { return solid[static_cast<int>(mesh)]; }
    const std::vector<PartData>& Glass(PartMesh mesh) const { return glass[static_cast<int>(mesh)]; }
    /// Of models that fade as a whole: one sees through them, but not into them.
    const std::vector<PartData>& Veiled(PartMesh mesh) const { return veiled[static_cast<int>(mesh)]; }

private:
    struct Seen {
        float distance;
        const ModelInstance* model;
    };

    void Forget();
    void FindHidden(const View& view, const Frustum& frustum);
    float ShareOf(const ModelInstance& model) const;
    float ShareOf(const ModelInstance& model, size_t part) const;
    void Add(const ModelInstance& model, const Frustum& frustum);
    void Add(const PartCloud& cloud, const Frustum& frustum);
    using Lists = std::vector<PartData>[MeshCount];
    static void Add(const PartData& part, Part::Shape shape, float scale, const Frustum& frustum, Lists& to);
    Lists& ListsFor(const PartData& part) { return part.color[3] == 255 ? solid : glass; }

    std::vector<Seen> seen;
    HiddenTest hidden;
    SightLine sightLine;
    std::vector<Patterned> patterned;
    Lists solid, glass, veiled;
};

}  // namespace engine
