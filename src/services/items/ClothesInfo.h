#pragma once

#include "engine/render/Material.h"
#include "services/items/RewardType.h"
#include "services/items/ShopItemInfo.h"
#include "services/preferences/SavedAs.h"
#include "services/stats/IStatsUpgradeInfo.h"

namespace Vontra::Zan::Common::Items {

ENUM(ClothesType, Clothes, Accessory)

/// The places of a body that clothes cover.
ENUM(ClothesSlot, Hat = 0, Glasses = 10, Mask = 20, Faceless = 30, Face = 40, Neck = 50, Body = 60, UpperArms = 70,
     Forearms = 80, Hands = 90, Thighs = 100, UpperShins = 110, LowerShins = 120, Foots = 130, Exosuit = 140,
     BackPack = 150, SkateBoardChest = 160, SkateBoardFoot = 170)

/// Who the player has chosen to be.
ENUM(CustomizationType, None = -1, Default, First, Second, Third, Forth, Fifth, Sixth)
SAVED_AS(CustomizationType, "Vontra.Zan.Common.Items.CustomizationType")

/// How another character wears something.
struct CustomRiggedModel {
    CustomizationType FIELD(customizationType);
    Template FIELD(riggedModelPrefab);
};

struct ClothesInfo : ShopItemInfo, virtual IStatsUpgradeInfo {
    DECLARE_RECORD()
    ClothesType FIELD(clothesType);
    Template FIELD(riggedModelPrefab);  ///< as it is worn
    std::vector<CustomRiggedModel> FIELD(customRiggedModels);
    std::vector<Material> FIELD(materials);
    std::vector<ClothesSlot> FIELD(occupiedSlots);
    std::vector<StatsUpgrade> FIELD(statsUpgrade);
    bool FIELD(isDefaultCloth);

    Template GetCustomRiggedModel(CustomizationType customizationType) const;
    bool IsInPlaceOf(const ClothesInfo& other) const;  ///< he can wear only one of them

    RewardType GetRewardType() const override { return RewardType::Clothes; }
    bool IsPluralReward() const override { return false; }
    bool IsHighlitedReward() const override { return true; }
    const std::vector<StatsUpgrade>& GetStatsUpgrade() const override { return statsUpgrade; }
    bool IsConsiderStatsOnEquip() const override { return true; }

    std::string Complaint(const IDatabaseManager& others) const override;
};

}  // namespace Vontra::Zan::Common::Items
