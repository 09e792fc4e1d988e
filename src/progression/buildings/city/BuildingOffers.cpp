#include "progression/buildings/city/BuildingOffers.h"

#include "market/mascots/MascotInfo.h"
#include "ui/hud/OfferToPlayer.h"

namespace Vontra::Zan::Mission::Buildings {

using Global::Buildings::Building;

namespace {

constexpr float offerToPlayerTime = 0.5f;  // s, after he has gone on

}  // namespace

void BuildingOffers::OfferBuilding(const Building& building) const {
    const MechanicBuildingInfo* const mechanic = building.AsMechanic();
    OfferToPlayer offer;
    offer.Action = [this, id = building.ID] { mapUIController->SelectMark(id); };
    offer.Icon = mapMarks->GetSpriteForMapMark(building.Info->mapIconType);
    offer.Name = localizationManager->Translate(building.Info->nameKey);
    offer.Description = localizationManager->Translate(building.Info->descriptionKey);
    offer.OfferTime = offerToPlayerTime;
    offer.SpecialButtonTextKey = "DETAILS";
    if (!mechanic) {
        offer.IconType = OfferIconType::PropertyBuilding;
    } else if (!mechanic->homeBuilding) {
        offer.IconType = OfferIconType::MechanicBuilding;
        offer.SpecialBackColor = cards->GetBackColor(building);
    }
    commonGameUIController->DoOfferToPlayer(offer);
}

void BuildingOffers::OfferSeller(const Building& building, const std::string& mascot) const {
    const std::string& secret = building.AsMechanic()->secretMascot;
    const bool isSecret =
        !secret.empty() && mascotManager->GetMascotInfo(secret) && mascotManager->IsMascotSecret(secret);
    const MascotInfo* const seller = mascotManager->GetMascotInfo(isSecret ? secret : mascot);
    if (!seller) return;
    OfferToPlayer offer;
    offer.Icon = seller->mascotIcon;
    offer.Name = localizationManager->Translate(seller->nameKey);
    offer.Description =
        localizationManager->Translate(isSecret ? "SecretMascotDescription" : "BuildingMascotDescriptionKey");
    offer.OfferTime = offerToPlayerTime;
    offer.SpecialButtonTextKey = "SEE THE SHOP";
    offer.Action = [this, isSecret, name = seller->GetName()] {
        if (!isSecret) return marketView->OpenForMascot(name);
        marketView->OpenForSecretMascot(name);
        factManager->SendEvent(FoundHiddenPlace());
    };
    commonGameUIController->DoOfferToPlayer(offer);
}

}  // namespace Vontra::Zan::Mission::Buildings
