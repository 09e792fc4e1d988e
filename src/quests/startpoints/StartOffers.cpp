#include "quests/startpoints/StartOffers.h"

#include <algorithm>

#include "quests/questmanager/StoryQuest.h"

namespace Vontra::Zan::Mission::QuestManager {

void StartOffers::SetActions(Choice toAccept, Choice toReach) {
    accepted = std::move(toAccept);
    reached = std::move(toReach);
}

void StartOffers::Update(const std::vector<const MapQuest*>& quests, const QuestCards& cards, float radius) {
    constexpr float CarLength = 5;  // m: he sits in its middle, and many places lie before a wall
    if (playerManager->IsPlayerCarDrive()) radius += CarLength / 2;
    const Vec3 player = playerManager->GetPlayerPosition();
    const MapQuest* here = nullptr;
    for (const MapQuest* const quest : quests) {
        const float distance = Distance(quest->Place.position, player);
        ShowWay(*quest, distance);
        if (!here && distance <= radius && playerManager->IsAlive()) here = quest;
    }
    if (here != visited) isSettled = false;
    const bool isNew = std::exchange(visited, here) != here;
    if (!here || isSettled) return;
    if (here->Quest().Info().dontShowStartOffer && !here->HasLevels) {
        isSettled = true;
        return reached(*here);
    }
    if (isNew) Write(*here, cards);
    commonGameUIController->DoOfferToPlayer(offer);
}

void StartOffers::Write(const MapQuest& quest, const QuestCards& cards) {
    offer = cards.Offer(quest);
    offer.Action = [this, &quest] { accepted(quest); };
    offer.Refused = [this] { isSettled = true; };
}

/// One with a question can be asked again as soon as it is over.
void StartOffers::QuestBegins() {
    if (!isSettled) visited = nullptr;
}

void StartOffers::ShowWay(const MapQuest& quest, float distance) const {
    constexpr float DistanceForMarkQuest = 50, DistanceForDisableMarkQuest = 10;  // m
    const Vec3 place = quest.Place.position;
    if (quest.Info.markPointerType.empty() || distance > DistanceForMarkQuest) return;
    if (distance > DistanceForDisableMarkQuest || !cameraManager->IsInCameraFrustrum(place))
        targetMarkManager->SetTarget(quest.Info.markPointerType, quest.Id, place, Vec3::Up());
}

}  // namespace Vontra::Zan::Mission::QuestManager
