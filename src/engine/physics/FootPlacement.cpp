#include "engine/physics/FootPlacement.h"

#include "engine/animation/IkGoals.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Ragdoll.h"

namespace engine {

void FootPlacement::OnAfterFrame() {
    const Ragdoll* const ragdoll = FindComponent<Ragdoll>(Owner());
    if (ragdoll && ragdoll->GetState() != Ragdoll::State::Animated) return;
    if (!figure.Bone(HumanBone::Hips)) figure.Find(Owner());

    constexpr float speed = 2.5f;  // m/s
    IkGoals goals;
    for (const int side : {0, 1}) {
        const Object* const foot = figure.Bone(side == 0 ? HumanBone::LeftFoot : HumanBone::RightFoot);
        if (!foot) return;
        lifts[side] = MoveTowards(lifts[side], StepUnder(*foot), speed * GetTime().Delta());
        const Vec3 place = foot->Pose().Position() + Vec3(0, lifts[side], 0);
        const float weight = lifts[side] > 0 ? 1.0f : 0.0f;
        goals.At(side == 0 ? Limb::LeftFoot : Limb::RightFoot) = {
            .position = place, .positionWeight = weight, .hint = place + Pose().Forward() * 2, .hintWeight = weight * 0.2f};
    }
    goals.Apply(figure);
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
