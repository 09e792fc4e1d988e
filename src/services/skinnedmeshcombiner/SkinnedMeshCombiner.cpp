#include "core/Manager.h"
#include "engine/objects/Search.h"
#include "engine/render/StagePart.h"
#include "services/skinnedmeshcombiner/ISkinnedMeshCombiner.h"

namespace Vontra::Zan::Common::SkinnedMeshCombiner {

/// All parts of all models are drawn together, so nothing is left to merge: whoever asked is told as soon as what he
/// wears is on the stage, one of them a frame.
class SkinnedMeshCombiner final : public Component, public virtual ISkinnedMeshCombiner {
    COMPONENT()

    std::vector<Ref<ICombinableMeshContainer>> combineContainers;

    void CombineSkinMeshes(ICombinableMeshContainer& container) override {
        for (const auto& waiting : combineContainers) {
            if (waiting.Is(&container)) return;
        }
        combineContainers.emplace_back(&container);
    }

    void OnFrame() override {
        if (combineContainers.empty()) return;
        const Ref<ICombinableMeshContainer> container = combineContainers.front();
        combineContainers.erase(combineContainers.begin());
        if (container && IsSeen(container->GetCombinableObject())) container->OnMeshCombined();
    }

    static bool IsSeen(const Object* object) {
        if (!object) return false;
        if (FindComponent<Visual>(*object)) return true;
        for (const Object* child : object->Children()) {
            if (child->IsActive() && FindComponent<Visual>(*child)) return true;
        }
        return false;
    }
};

}  // namespace Vontra::Zan::Common::SkinnedMeshCombiner
