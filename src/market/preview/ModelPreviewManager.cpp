/*
 * Sets the model's distance from the camera anew after the frame's motion, so that it fits its
 * rectangle even when the layout changes or comes late.
 */
#include <algorithm>

#include "engine/ui/RectTransform.h"
#include "market/preview/BaseModelPreview.h"

namespace Vontra::Zan::Global::Market {

/// Keeps the model so far before the camera that it fills its rectangle.
class ModelPreviewManager final : public BaseModelPreview {
    COMPONENT()

    Ref<RectTransform> place;

    void StartShow(const Template& model, RectTransform* newPlace) override {
        if (!model || !newPlace) return;
        place = newPlace;
        Show(model);
    }
    void OnFrame() override {
        BaseModelPreview::OnFrame();
        if (GetTargetModel() && place) ResizeModel();
    }

    void ResizeModel() {
        const ModelPreviewInfo& info = modelPreviewInfo;
        const Vec2 rectangle = place->Size();
        if (rectangle.x <= 0 || rectangle.y <= 0) return;  // nobody has laid it out yet
        const Vec3 size = ModelSize();
        const float height = size.y / (rectangle.y * info.ReferenceColliderHeihgt / info.ReferenceHeihgt);
        // The wider side counts, as either can face the camera while the model turns.
        const float width =
            std::max(size.x, size.z) / (rectangle.x * info.ReferenceColliderWidth / info.ReferenceWidth);
        // By the defaults a rectangle of 500 by 250 holds 2 by 1 m at 6 m. A model 2 m wide and
        // high gives width 1 and height 2, and the larger puts it at 12 m.
        const float distance = info.ReferenceMultipler * std::max(height, width);

        const auto corners = place->WorldCorners();
        const Vec3 middle = (corners[0] + corners[2]) / 2, camera = uiCameraManager->GetCameraPosition();
        // The division leaves the way for 1 m of depth, so an offset of 10 m at 100 m becomes 1.2
        // m at 12 m.
        PutMiddleAt(camera + (middle - camera) / info.CanvasPlaneDistance * distance);
    }
};

}  // namespace Vontra::Zan::Global::Market
