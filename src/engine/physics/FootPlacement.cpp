#include "engine/physics/FootPlacement.h"

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Ragdoll.h"

namespace engine {

void FootPlacement::OnAfterFrame() {
    const Ragdoll* const ragdoll = FindComponent<Ragdoll>(Owner());
    Animator* const animator = FindComponent<Animator>(Owner());
    if (!animator || (ragdoll && ragdoll->GetState() != Ragdoll::State::Animated)) return;

    constexpr float speed = 2.5f;  // m/s
    IkGoals goals;
    for (const Limb limb : {Limb::LeftFoot, Limb::RightFoot}) {
        const Object* const foot = animator->Bone(limb == Limb::LeftFoot ? HumanBone::LeftFoot : HumanBone::RightFoot);
        if (!foot) return;
        float& lift = lifts[limb == Limb::RightFoot];
        lift = MoveTowards(lift, StepUnder(*foot), speed * GetTime().Delta());
        if (lift == 0) continue;
        const Vec3 place = foot->Pose().Position() + Vec3(0, lift, 0);
        const Vec3 kneeAhead = place + Pose().Forward() * 2;
        goals.At(limb) = {.position = place, .positionWeight = 1, .hint = kneeAhead, .hintWeight = 0.2f};
    }
    animator->Lead(goals);
}

/// How much higher the ground is there than under the body, m.
float FootPlacement::StepUnder(const Object& foot) const {
    constexpr Vec3 ahead(0, 0, 0.25f);  // m, from the ankle: a little beyond the toes
    const float base = Pose().Position().y;
    Vec3 above = foot.Pose().ToWorld().Point(ahead);
    above.y = base + highest;  // inside of whatever is higher, which therefore is not hit
    const auto floor = GetWorld().Get<Physics>().Raycast({above, -Vec3::Up()}, highest, {ground, Triggers::Ignored});
    return floor ? floor->point.y - base : 0;
}

}  // namespace engine
