#pragma once

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "services/items/Currencies.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::Content {
class IInfo;
}
namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
enum class MarketCategoryType;
enum class RewardType;
}  // namespace Vontra::Zan::Common::Items
namespace Vontra::Zan::Mission::RewardUI {
struct ItemViewInfo;
}

namespace Vontra::Zan::Global::Storage {

struct StorageEvent : BaseEvent {};
struct StorageItemBoughtEvent : StorageEvent {};  ///< something that the player never had
struct StorageChangeCountEvent : StorageEvent {};
struct StorageEventParametrs {
    std::string ItemId;
    int OldValue = 0, NewValue = 0;
};

/// When a change reaches the disk.
enum class Saving { Soon, AtOnce };
enum class Equipping { AtOnce, ByHimself };

/// What the player owns: a count for each key of content that he has ever had, currencies and his level among them.
class IStorageManager : public virtual IBean, public virtual IEventController<StorageEvent, StorageEventParametrs> {
public:
    static constexpr const char* Level = "Currency/Level";  ///< counted like a currency, but without a record

    /// What is used up is his while there is some left; all else stays his for ever.
    virtual bool IsItemBought(const std::string& itemID) const = 0;
    virtual int GetItemCount(const std::string& itemID) const = 0;
    virtual void SetItemCount(const std::string& itemID, int newCount, Saving saving = Saving::Soon) = 0;
    /// No count goes below 0.
    virtual void ChangeItemCount(const std::string& itemID, int amount, Saving saving = Saving::Soon) = 0;

    /// However he comes by a thing: a gun brings its ammunition, also once more, and what else he can have only once
    /// is given once. New weapons, vehicles, abilities and skins are equipped.
    virtual void GiveReward(const Reward& reward, Equipping equipping = Equipping::AtOnce) = 0;
    virtual Mission::RewardUI::ItemViewInfo GetUIRewardItem(const Reward& reward) const = 0;
    std::vector<Mission::RewardUI::ItemViewInfo> GetUIRewardItems(const std::vector<Reward>& rewards) const;
    /// A small one for each kind; empty when there is none.
    virtual std::string GetIconByRewardType(RewardType type) const = 0;

    // These are in the order of the catalogue.
    virtual std::vector<const Content::IInfo*> GetAllBoughtItems() const = 0;
    virtual std::vector<const ShopItemInfo*> GetAllBoughtItemsByCategory(MarketCategoryType category) const = 0;
    virtual bool IsHaveAnyBoughtItemByCategory(MarketCategoryType categoryType, int minTierLevel) const = 0;
    /// How many things, his or not, a mascot begins to sell at that level.
    virtual int GetItemsCountForMechanicLevel(const std::string& mascotName, int mechanicLevel) const = 0;

    int Money() const { return GetItemCount(Currencies::Money); }
    int Gems() const { return GetItemCount(Currencies::Gems); }
    int SkillPoints() const { return GetItemCount(Currencies::SkillPoints); }
    int Lvl() const { return GetItemCount(Level); }
};

}  // namespace Vontra::Zan::Global::Storage
