#include "player/actors/BasePlayerActor.h"

#include <utility>

#include "player/actors/PlayerActorUtils.h"

namespace Vontra::Zan::Mission::Player {

void BasePlayerActor::BecomeCurrent() {
    isStopped = false;
    currentActorProcessor->ProcessNewActor(*this);
}

bool BasePlayerActor::EndMode() {
    if (std::exchange(isStopped, true)) return false;
    subscriptions.End();
    return true;
}

Vec3 BasePlayerActor::GetPlayerPosition() const { return playerPresenter->GetTransform().Pose().Position(); }
Quat BasePlayerActor::GetPlayerRotation() const { return playerPresenter->GetTransform().Pose().Rotation(); }
Object* BasePlayerActor::GetNPCTargetTransform() const { return &playerPresenter->GetTransform(); }

bool BasePlayerActor::IsCanTeleportPlayer(Vec3, Quat, bool) const { return static_cast<bool>(playerPresenter); }
bool BasePlayerActor::TeleportPlayer(Vec3 pos, Quat rot, bool) {
    return PlayerActorUtils::TeleportPlayer(playerPresenter.Get(), pos, rot);
}

}  // namespace Vontra::Zan::Mission::Player
