#include "quests/tasks/Destination.h"

#include "quests/helpers/QuestVehicleHelper.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

void Destination::Show(const Template& prefab, Vec3 newPlace, Quat rotation, Vec3 markerOffset) {
    place = newPlace;
    gpsManager->SetNewDestination(place, GpsLineType::QuestMark);
    marker.Show(prefab, place + markerOffset, rotation);
}
void Destination::Update() { targetMarkManager->UpdateSetDefaultTargetPoint(place + Vec3::Up()); }
void Destination::Update(const Helpers::QuestVehicleHelper& vehicles) {
    const std::vector<int> his = vehicles.GetIdsByGroup(VehicleGroup::Player);
    if (his.empty() || vehicles.DrivesHisVehicle()) return Update();
    const Vec3 vehicle = vehicles.GetQuestVehicleStatusById(his.front())->CurrentPosition;
    targetMarkManager->UpdateSetDefaultTargetPoint(vehicle + Vec3::Up());
}
void Destination::Hide() {
    marker.Hide();
    gpsManager->DeleteDestination(GpsLineType::QuestMark);
}
bool Destination::IsPlayerWithin(float radius) const {
    return Distance(playerManager->GetPlayerPosition(), place) <= radius;
}

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
