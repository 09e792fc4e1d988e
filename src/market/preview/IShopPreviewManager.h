#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"
#include "engine/objects/Template.h"
#include "services/items/MarketCategoryType.h"

namespace engine {
class RectTransform;
}

namespace Vontra::Zan::Global::Market {

ENUM(PreviewCategory, MainMenu = 0, Default = 10, Weapons = 10, Clothes = 20, Accessories = 30, Items = 40, Skills = 50,
     Vehicles = 60, Customization = 70)

enum class CameraMove { Smooth, Instant };

/// A stage with a place for each kind of goods, and one for the camera that looks at it.
class IShopPreviewManager : public virtual IBean {
public:
    /// Stays where it is when there is no place for that category.
    virtual void SetCameraByMarketCategory(MarketCategoryType category, CameraMove move) = 0;
    virtual void ViewModel(const Template& model, MarketCategoryType category, RectTransform* place,
                           CameraMove move) = 0;
    virtual void ViewModel(const Template& model, PreviewCategory category, RectTransform* place, CameraMove move) = 0;
    virtual void StopShow() = 0;
    virtual Object* GetTargetModel() const = 0;  ///< or null
    virtual void SetShopContainerActive(bool active) = 0;

    // Of models that were shown already; others are left alone.
    virtual bool CheckModel(const Template& model) const = 0;
    virtual void SetModelPosition(const Template& model, Vec3 position, bool isLocalPosition) = 0;
    virtual void SetModelRotation(const Template& model, Vec3 eulerAngles) = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
