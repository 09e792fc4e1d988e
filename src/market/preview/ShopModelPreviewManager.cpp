#include "engine/ui/RectTransform.h"
#include "market/preview/BaseModelPreview.h"

namespace Vontra::Zan::Global::Market {

class ShopModelPreviewManager final : public BaseModelPreview, public virtual IShopModelPreviewManager {
    COMPONENT()

    void StartShow(const Template& model, RectTransform* place) override { StartShow(model, {}, place); }
    void StartShow(const Template& model, Vec3 position, RectTransform* place) override {
        if (!model || !place) return;
        Show(model);
        PutMiddleAt(position + Vec3::Up() * ModelSize().y / 2);  // so it stands there
    }
};

}  // namespace Vontra::Zan::Global::Market
