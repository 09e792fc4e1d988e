#include "progression/buildings/city/PlaceCleaner.h"

namespace Vontra::Zan::Mission::Buildings {

void PlaceCleaner::Clear(const Global::Buildings::Building& building, const Bounds& box, const Transform& place) const {
    constexpr float PlayerSpawnCleanRadius = 2.5f;  // m
    if (box.half == Vec3() || !building.Object) return;
    areaCleaner.Clear({place.ToWorld().Point(box.center), box.half}, place.Rotation(), *universalDialer, true);
    const Ref<Object>& before = building.Object->GetLevelObject(building.CurrentLevel).PlayerSpawnPoint;
    if (!before || !box.Contains(place.PointToLocal(playerManager->GetPlayerPosition()))) return;
    const Vec3 at = before->Pose().Position();
    areaCleaner.Clear(at, PlayerSpawnCleanRadius, *universalDialer, true);
    playerManager->TeleportPlayer(at, before->Pose().Rotation(), true);
}

}  // namespace Vontra::Zan::Mission::Buildings
