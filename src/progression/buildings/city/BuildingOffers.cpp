#include "progression/buildings/city/BuildingOffers.h"

#include "market/mascots/MascotInfo.h"

namespace Vontra::Zan::Mission::Buildings {

using Global::Buildings::Building;

void BuildingOffers::OfferBuilding(const Building& building) {
    const MechanicBuildingInfo* const mechanic = building.AsMechanic();
    OfferToPlayer offer;
    offer.Action = [this, id = building.ID] { mapUIController->SelectMark(id); };
    offer.Icon = mapMarks->GetSpriteForMapMark(building.Info->mapIconType);
    offer.Name = localizationManager->Translate(building.Info->nameKey);
    offer.Description = localizationManager->Translate(building.Info->descriptionKey);
    offer.SpecialButtonTextKey = "DETAILS";
    if (!mechanic) {
        offer.IconType = OfferIconType::PropertyBuilding;
    } else if (!mechanic->homeBuilding) {
        offer.IconType = OfferIconType::MechanicBuilding;
        offer.SpecialBackColor = cards->GetBackColor(building);
    }
    Offer(std::move(offer));
}

void BuildingOffers::OfferSeller(const Building& building, const std::string& mascot, const char* buttonKey) {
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
    offer.SpecialButtonTextKey = buttonKey;
    offer.Action = [this, isSecret, name = seller->GetName()] {
        if (!isSecret) return marketView->OpenForMascot(name);
        marketView->OpenForSecretMascot(name);
        factManager->SendEvent(FoundHiddenPlace());
    };
    Offer(std::move(offer));
}

/// In each frame in which he stands there.
void BuildingOffers::Offer(OfferToPlayer offer) {
    constexpr float OfferToPlayerTime = 0.5f;  // s, after he has gone on
    const double now = time->Now();
    if (now > std::exchange(lastOffered, now) + OfferToPlayerTime) refused.clear();
    const std::string what = offer.Name + offer.SpecialButtonTextKey;
    if (what == refused) return;
    offer.OfferTime = OfferToPlayerTime;
    offer.Refused = [this, what] { refused = what; };
    commonGameUIController->DoOfferToPlayer(offer);
}

}  // namespace Vontra::Zan::Mission::Buildings
