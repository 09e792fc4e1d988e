#include "quests/tasks/Destination.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

void Destination::Show(const Template& prefab, Vec3 newPlace, Quat rotation, Vec3 markerOffset) {
    place = newPlace;
    gpsManager->SetNewDestination(place, GpsLineType::QuestMark);
    marker.Show(prefab, place + markerOffset, rotation);
}
void Destination::Update() { targetMarkManager->UpdateSetDefaultTargetPoint(place + Vec3::Up()); }
void Destination::Hide() {
    marker.Hide();
    gpsManager->DeleteDestination(GpsLineType::QuestMark);
}
bool Destination::IsPlayerWithin(float radius) const {
    return Distance(playerManager->GetPlayerPosition(), place) <= radius;
}

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
