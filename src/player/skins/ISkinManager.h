#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace engine {
class Visual;
}

namespace Vontra::Zan::Common::Skins {

struct SkinInfo;

/// Stands on the model of an item that can wear skins.
class ISkinHelper {
public:
    virtual ~ISkinHelper() = default;
    virtual Visual& GetRenderer() = 0;  ///< what the skin covers
    virtual const std::string& GetItemName() const = 0;
};

enum class SkinChoice { Current, Default };

struct SkinDetail {
    bool IsBought = false, IsEquipped = false;
    const Skins::SkinInfo* SkinInfo = nullptr;
};

struct SkinEvent : BaseEvent {};
struct SkinEventParametrs {
    std::string ItemName, SkinName;
};

/// Skins are other looks of items, which the player chooses.
class ISkinManager : public virtual IBean, public virtual IEventController<SkinEvent, SkinEventParametrs> {
public:
    /// What the item wears, or null.
    virtual const SkinInfo* HaveSkinInfoForItem(const std::string& itemName) const = 0;
    /// The item that the skin belongs to looks like that from now on.
    virtual void ChangeSkinActive(const std::string& skinName) = 0;
    virtual void SetUpSkinOnModel(ISkinHelper& skinHelper, SkinChoice choice) = 0;
    /// Lets go of what the model's skin has loaded, if it wears one.
    virtual void DeactivateSkin(ISkinHelper& skinHelper) = 0;
    /// All that it can wear.
    virtual std::vector<SkinDetail> GetSkinInfoForItem(const std::string& itemName) const = 0;
};

}  // namespace Vontra::Zan::Common::Skins

namespace Vontra {
using namespace Zan::Common::Skins;
}
