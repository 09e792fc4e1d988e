#include "player/fight/PlayerFightController.h"

#include <algorithm>

#include "combat/universaldialing/ISourceWithID.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Object.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Mission::Player {

void PlayerFightController::SelectTarget() {
    constexpr float Reach = 5;  // m
    const std::vector<int> targets = meleeTargetManager.GetTargetsInRange(Self().Pose().Position(), Reach);
    if (currentTarget && std::ranges::find(targets, *currentTarget) != targets.end()) return;
    currentTarget.reset();
    if (targets.empty()) return;
    const std::vector<int> seen = InSight(targets);
    currentTarget = Nearest(seen.empty() ? targets : seen);
}

std::vector<int> PlayerFightController::InSight(const std::vector<int>& targets) const {
    constexpr float SelectTargetAngle = 30;  // degrees to either side
    const Transform& pose = Self().Pose();
    std::vector<int> seen;
    for (const int target : targets) {
        const Vec3 way = meleeTargetManager.GetTargetTransform(target)->Pose().Position() - pose.Position();
        if (Angle(pose.Forward(), way) < SelectTargetAngle) seen.push_back(target);
    }
    return seen;
}

int PlayerFightController::Nearest(const std::vector<int>& targets) const {
    return *std::ranges::min_element(targets, {}, [this](int target) {
        return Distance(meleeTargetManager.GetTargetTransform(target)->Pose().Position(), Self().Pose().Position());
    });
}

Object* PlayerFightController::GetTargetTransform() const {
    return currentTarget ? meleeTargetManager.GetTargetTransform(*currentTarget) : nullptr;
}

void PlayerFightController::HitTarget(bool aggroOnly) {
    if (!currentTarget || isTargetHitted) return;
    isTargetHitted = !aggroOnly;
    Blow blow = MakeBlow();
    if (aggroOnly) {
        blow.damage = 0;  // he sees it coming
    } else {
        Around().soundManager.Play(kickSound, blow.position);
    }
    Strike(*currentTarget, blow);
}

void PlayerFightController::TryOtherHit() {
    if (isTryOtherHit) return;
    HumanoidFightController::TryOtherHit();
    constexpr float MaxSourceDistance = 3;  // m
    std::erase_if(targetsInFrontPlayer, [this](const Ref<ISourceWithID>& source) {
        return !source || !source->IsInited() ||
               Distance(source->GetMainObjectPosition(), Self().Pose().Position()) > MaxSourceDistance;
    });
    const Blow blow = MakeBlow();
    std::vector<Ref<ISourceWithID>> sources = PropsInFront();
    sources.insert(sources.end(), targetsInFrontPlayer.begin(), targetsInFrontPlayer.end());  // a blow may end some
    for (const Ref<ISourceWithID>& source : sources) {
        if (source && source->IsInited()) Strike(source->GetID(), blow);
    }
}

/// There are hundreds of them, so they have no triggers that would notice him: he looks for them when he strikes.
std::vector<Ref<ISourceWithID>> PlayerFightController::PropsInFront() const {
    const Transform& pose = Self().Pose();
    const Box reach{pose.ToWorld().Point({0, 0.9f, 0.8f}), {0.5f, 0.8f, 0.7f}, pose.Rotation()};
    std::vector<Ref<ISourceWithID>> props;
    const Queries& physics = Around().world.Get<Physics>();
    for (const Collider* each : physics.Overlap(reach, {Around().groundLayerMask, Triggers::Ignored})) {
        auto* const source = FindComponent<ISourceWithID>(each->Owner());
        const bool isKnown = std::ranges::any_of(props, [&](const auto& known) { return known.Is(source); });
        if (source && source->GetSourceOwnerType() == SourceOwnerType::PDO && !isKnown) props.emplace_back(source);
    }
    return props;
}

void PlayerFightController::SourceInFrontPlayer(ISourceWithID& source) {
    const bool isKnown = std::ranges::any_of(targetsInFrontPlayer, [&](const auto& each) { return each.Is(&source); });
    if (source.GetSourceOwnerType() != SourceOwnerType::NPC && source.IsInited() && !isKnown) {
        targetsInFrontPlayer.emplace_back(&source);
    }
}

void PlayerFightController::SourceOutFrontPlayer(ISourceWithID& source) {
    std::erase_if(targetsInFrontPlayer, [&](const auto& each) { return each.Is(&source); });
}

void PlayerFightController::UpdateAim() {
    if (Now() - currentAimTime >= weaponDelayTime) HumanoidFightController::UpdateAim();
}

}  // namespace Vontra::Zan::Mission::Player
