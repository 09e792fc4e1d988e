#pragma once

#include <algorithm>
#include <vector>

#include "combat/camera/IGameCamera.h"
#include "engine/objects/Object.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// What a quest has put up stays after its end for as long as the player could see it go. Takes out of the list what
/// can go now.
template <class T>
std::vector<Ref<T>> TakeUnseen(std::vector<Ref<T>>& left, const IGameCamera& camera) {
    const auto unseen = std::stable_partition(left.begin(), left.end(), [&](const Ref<T>& each) {
        constexpr float Near = 60, Far = 1000;  // m: of what is near he may see the other end
        if (!each) return false;
        const Vec3 place = each->Pose().Position();
        return Distance(place, camera.GetGameCameraPosition()) < Near || camera.IsInSight(place, Far);
    });
    const std::vector<Ref<T>> gone(unseen, left.end());
    left.erase(unseen, left.end());
    return gone;
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
