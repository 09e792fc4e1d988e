#include "quests/startpoints/QuestCards.h"

#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "market/mechanics/MechanicInfo.h"
#include "quests/questmanager/StoryQuest.h"

namespace Vontra::Zan::Mission::QuestManager {

namespace {

/// "Easy", "Medium" or "Hard": the end of its key.
std::string LevelOf(const StoryQuest& quest) {
    const std::string& id = quest.GetQuestId();
    return id.substr(id.rfind('/') + 1);
}

}  // namespace

std::unique_ptr<IBaseMapInfo> QuestCards::MapCard(const MapQuest& quest) const {
    if (!quest.HasLevels) return std::make_unique<QuestMapInfo>(CardOf(quest.Quest()));
    auto card = std::make_unique<QuestWithDifficultsMapInfo>();
    card->Name = localizationManager->Translate(quest.Info.titleKey);
    card->Description = localizationManager->Translate(quest.Info.descritionKey);
    card->IconSprite = quest.Info.questIcon;
    for (const StoryQuest* const level : quest.Levels) {
        QuestMapInfo& part = card->QuestsInfos.emplace_back(CardOf(*level));
        part.Name = localizationManager->Translate(LevelOf(*level));
    }
    card->ID = quest.Id;
    card->MaxAvailableStars = quest.BestStars();
    return card;
}

QuestMapInfo QuestCards::CardOf(const StoryQuest& quest) const {
    const QuestInfo& info = quest.Info();
    QuestMapInfo card;
    card.ID = quest.RuntimeID;
    card.Name = localizationManager->Translate(info.titleKey);
    card.Description = localizationManager->Translate(info.descritionKey);
    card.IconSprite = IconOf(quest);
    card.MapIconSprite = mapMarks->GetSpriteForMapMark(info.mapIconType);
    card.StarsValue = quest.BestStarsOnMap();
    card.IsAvailableToStart = quest.IsAvailableToStart();
    card.WaitsForOthers = !card.IsAvailableToStart && !quest.AreQuestsBeforeDone();
    card.WasViewed = quest.WasViewed;
    card.ReputationQuest = !quest.ReputationArea().empty();
    card.LightGreenAreaUnlockReward = quest.Reward().LightGreenAreaUnlock;

    card.ItemCategoryDependency = info.itemCategoryDependency;
    card.ItemTierDependency = info.itemTierDependency;
    card.AllowedItems = quest.GetAllowedItemsInfos();
    card.IsMechanicLevelEnough = quest.IsMechanicLevelEnoughForQuest();
    card.TargetMechanicName = quest.GetTargetMechanicName();
    card.TargetMechanicLevel = std::max(info.itemTierDependency, 1);
    if (const MechanicInfo* const mechanic = mechanicsManager->GetMechanicInfoByName(card.TargetMechanicName))
        card.TargetMechanicTitle = localizationManager->Translate(mechanic->titleKey);

    card.TryWeaponQuest = info.isTryWeaponQuest;
    if (info.isTryWeaponQuest) card.WeaponModSprite = BadgeOfWeapon(info.weaponOfferContainer.itemName);
    return card;
}

/// A weapon to try shows itself while it can be tried.
std::string QuestCards::IconOf(const StoryQuest& quest) const {
    const QuestInfo& info = quest.Info();
    if (!info.isTryWeaponQuest || !quest.IsAvailableToStart()) return info.questIcon;
    return databaseManager->GetInfo<WeaponInfo>(info.weaponOfferContainer.itemName).GetIcon();
}

/// What it does to whom it hits once it has been made as good as it gets.
std::string QuestCards::BadgeOfWeapon(const std::string& weapon) const {
    constexpr int LevelBeforeTheLast = 8;
    const auto& levels = databaseManager->GetInfo<WeaponInfo>(weapon).WeaponLevels();
    if (levels.empty()) return weaponModsManager->GetDefaultModeIcon();
    for (const WeaponLevelUpgrade& upgrade : levels.back().upgrades) {
        if (!weaponModsManager->IsAttackModificationMode(upgrade.upgradeType)) continue;
        const bool isActive = weaponModsManager->GetWeaponLevel(weapon) > LevelBeforeTheLast;
        return weaponModsManager->GetModeIcon(upgrade.upgradeType, isActive);
    }
    return weaponModsManager->GetDefaultModeIcon();
}

SpecialMapIconInfo QuestCards::Badges(const MapQuest& quest) const {
    SpecialMapIconInfo badges;
    badges.Stars = quest.BestStars();
    for (const StoryQuest* const level : quest.Levels) {
        if (quest.HasLevels && !level->IsAvailableToStart()) continue;
        badges.StickerEnable |= !level->WasViewed;
        badges.HighlightningEnable |= !level->ReputationArea().empty();
    }
    return badges;
}

OfferToPlayer QuestCards::Offer(const MapQuest& quest) const {
    const auto fit = std::find_if(quest.Levels.rbegin(), quest.Levels.rend(), [](const StoryQuest* level) {
        return level->AreQuestsBeforeDone() && level->IsMechanicLevelEnoughForQuest();
    });
    const QuestMapInfo card = CardOf(fit == quest.Levels.rend() ? quest.Quest() : **fit);
    constexpr float OfferToPlayerTime = 2;  // s
    OfferToPlayer offer;
    offer.Name = card.Name;
    offer.Description = card.Description;
    offer.Icon = quest.HasLevels ? card.IconSprite : quest.Info.questIcon;
    offer.RequiredItemIcon = card.AllowedItems.empty() ? "" : card.AllowedItems.front().Icon;
    offer.BestStars = card.StarsValue;
    offer.OfferTime = OfferToPlayerTime;
    return offer;
}

}  // namespace Vontra::Zan::Mission::QuestManager
