#pragma once

#include "market/IMarketView.h"
#include "market/mascots/IMascotManager.h"
#include "progression/buildings/IBuildingCards.h"
#include "services/factmanager/IFactManager.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/map/IMapUIController.h"
#include "world/map/IMapMarks.h"

namespace Vontra::Zan::Mission::Buildings {

/// What he can start where he stands: a building of his own, or what somebody sells in it.
class BuildingOffers {
public:
    void OfferBuilding(const Global::Buildings::Building& building) const;
    void OfferSeller(const Global::Buildings::Building& building, const std::string& mascot) const;

private:
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMapUIController> mapUIController;
    Inject<Map::IMapMarks> mapMarks;
    Inject<Global::Buildings::IBuildingCards> cards;
    Inject<IMascotManager> mascotManager;
    Inject<IMarketView> marketView;
    Inject<IFactManager> factManager;
};

}  // namespace Vontra::Zan::Mission::Buildings
