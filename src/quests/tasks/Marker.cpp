#include "quests/tasks/Marker.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

void Marker::Show(const Template& prefab, Vec3 position, Quat rotation) {
    if (shown) return shown->Pose().SetPose(position, rotation);
    shown = &poolManager->GetFromPool(prefab, position, rotation);
}
void Marker::Hide() {
    if (shown) poolManager->ReturnToPool(std::exchange(shown, {}).Get());  // from now on it is somebody else's
}

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
