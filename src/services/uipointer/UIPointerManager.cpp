#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "services/uipointer/BaseUIPointer.h"

namespace Vontra::Zan::Global::UIPointer {

namespace {

struct PointerContainer {
    UIPointerType      FIELD_AS(type, "Type");
    Ref<BaseUIPointer> FIELD(Instance);
};

}  // namespace

/// Stands on the pointer layer.
class UIPointerManager final : public Component, public virtual IUIPointerManager, public virtual IPostResolved {
    COMPONENT()

    std::vector<PointerContainer> FIELD(pointerContainers);

    Ref<BaseUIPointer> currentPointer;

    void PostResolved() override {
        After(0.1f, [this] { Owner().SetActive(static_cast<bool>(currentPointer)); }, Clock::Unscaled);
    }

    void ShowPointer(UIPointerType pointerType, const Transform& parentCanvasTransform, Vec3 startPoint,
                     Vec3 endPoint) override {
        StopShow();
        for (const PointerContainer& container : pointerContainers) {
            if (container.type != pointerType) continue;
            Owner().SetActive(true);
            currentPointer = container.Instance;
            return currentPointer->StartShow(parentCanvasTransform.PointToLocal(startPoint),
                                             parentCanvasTransform.PointToLocal(endPoint));
        }
    }
    void StopShow() override {
        Owner().SetActive(false);
        if (const Ref<BaseUIPointer> pointer = std::exchange(currentPointer, {})) pointer->StopShow();
    }

    void OnFrame() override {
        if (!currentPointer) return;
        currentPointer->ProcessUpdate();
        if (currentPointer->IsFinished()) StopShow();
    }
};

}  // namespace Vontra::Zan::Global::UIPointer
