#pragma once

#include <memory>

#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/container/Inject.h"
#include "market/mechanics/IMechanicsManager.h"
#include "quests/startpoints/MapQuest.h"
#include "services/content/IDatabaseManager.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/hud/OfferToPlayer.h"
#include "ui/map/QuestMapInfo.h"
#include "world/map/IMapMarks.h"
#include "world/map/SpecialMapIconInfo.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What the player reads of a quest before it begins.
class QuestCards {
public:
    std::unique_ptr<IBaseMapInfo> MapCard(const MapQuest& quest) const;
    SpecialMapIconInfo Badges(const MapQuest& quest) const;
    /// Of the hardest level that he is fit for; without what it does.
    OfferToPlayer Offer(const MapQuest& quest) const;

private:
    QuestMapInfo CardOf(const StoryQuest& quest) const;
    std::string IconOf(const StoryQuest& quest) const;
    std::string BadgeOfWeapon(const std::string& weapon) const;

    Inject<IDatabaseManager> databaseManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IWeaponModsManager> weaponModsManager;
    Inject<IMapMarks> mapMarks;
};

}  // namespace Vontra::Zan::Mission::QuestManager
