#pragma once

#include "engine/objects/Time.h"
#include "market/IMarketView.h"
#include "market/mascots/IMascotManager.h"
#include "progression/buildings/IBuildingCards.h"
#include "services/factmanager/IFactManager.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/OfferToPlayer.h"
#include "ui/map/IMapUIController.h"
#include "world/map/IMapMarks.h"

namespace Vontra::Zan::Mission::Buildings {

/// What he can start where he stands: a building of his own, or what somebody sells in it. What he refuses is offered
/// again once he has been away.
class BuildingOffers {
public:
    void OfferBuilding(const Global::Buildings::Building& building);
    void OfferSeller(const Global::Buildings::Building& building, const std::string& mascot, const char* buttonKey);

private:
    void Offer(OfferToPlayer offer);

    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMapUIController> mapUIController;
    Inject<Map::IMapMarks> mapMarks;
    Inject<Global::Buildings::IBuildingCards> cards;
    Inject<IMascotManager> mascotManager;
    Inject<IMarketView> marketView;
    Inject<IFactManager> factManager;
    Inject<Time> time;

    std::string refused;     // its name and its button
    double lastOffered = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Buildings
