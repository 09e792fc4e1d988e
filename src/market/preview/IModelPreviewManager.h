#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"
#include "engine/objects/Template.h"

namespace engine {
class RectTransform;
}

namespace Vontra::Zan::Global::Market {

/// Shows one model before the menu's camera, as if it lay in a rectangle of the screen. The player turns it; left
/// alone it comes back and sways.
class IModelPreviewManager : public virtual IBean {
public:
    /// Takes the place of the one before. Without a model or a place nothing happens.
    virtual void StartShow(const Template& model, RectTransform* place) = 0;
    virtual void StopShow() = 0;
    virtual void TriggerModelAction() = 0;       ///< such as a door that opens, if it has one
    virtual Object* GetTargetModel() const = 0;  ///< or null
};

/// The same on the stage of the shop.
class IShopModelPreviewManager : public virtual IModelPreviewManager {
public:
    using IModelPreviewManager::StartShow;
    virtual void StartShow(const Template& model, Vec3 position, RectTransform* place) = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
