#include "engine/animation/Animator.h"

#include <algorithm>

#include "engine/animation/AnimatorGraph.h"
#include "engine/animation/Animators.h"
#include "engine/animation/MotionTarget.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"

namespace engine {

DEFINE_COMPONENT(Animator)

static constexpr float TimeToLeave = 0.2f;  // s

void Animator::OnCreated() {
    if (!HasBegun()) Restart();
}

void Animator::OnEnabled() {
    GetWorld().Get<Animators>().Join(*this);
    isBound = false;
}

void Animator::OnDisabled() {
    GetWorld().Get<Animators>().Leave(*this);
    if (Owner().IsActiveInHierarchy()) return;  // switched off alone, it goes on later where it was
    Restart();
    ReleaseProperties();
    hasShown = false;
    leaving = 0;
}

void Animator::SetController(AnimatorController value) {
    if (hasShown) {
        leftPose = shownPose;
        leaving = TimeToLeave;
    }
    AnimatorStates::SetController(std::move(value));
}

void Animator::SetAvatar(Asset<Avatar> value) {
    avatar = value;
    isBound = false;
}

Object* Animator::Bone(HumanBone bone) {
    if (!isBound) {
        isBound = true;
        figure.Forget();
        if (avatar) figure.Find(Owner());
    }
    return figure.Bone(bone);
}

void Animator::RunStep() {
    if (unscaled) return;
    if (auto* const target = FindComponent<MotionTarget>(Owner())) Run(Time::Step, target);
}

void Animator::RunFrame() {
    const bool runsWithSteps = !unscaled && FindComponent<MotionTarget>(Owner());
    if (!runsWithSteps) Run(unscaled ? GetTime().UnscaledDelta() : GetTime().Delta(), nullptr);
    if (!keepsPose) Show(runsWithSteps);
}

void Animator::Run(float delta, MotionTarget* target) {
    if (!HasBegun() || performance.clip) return;
    const float before = State().time;
    const RootMotion motion = Advance(delta);
    if (!rootMotion) return;
    const Vec3 way = Pose().DirectionToWorld(motion.way) + MatchingWay(before);
    if (target) {
        target->MoveBy(way, motion.heading);
    } else if (way.SquaredLength() > 0 || motion.heading != 0) {
        Pose().SetPose(Pose().Position() + way, Pose().Rotation() * Quat::Euler(0, motion.heading, 0));
    }
}

void Animator::MatchTarget(const TargetMatch& target) {
    match = target;
    matchedState = State().name;
}

Vec3 Animator::MatchingWay(float before) {
    if (matchedState == NameId()) return {};
    const AnimatorStateInfo state = State();
    const bool isOver = state.time >= match.to || NameId(state.name) != matchedState;
    if (isOver) matchedState = {};
    const float start = Max(before, match.from);
    if (state.time <= start || start >= match.to) return {};

    // Where the part will be if nothing is done
    const RootMotion rest = MotionBetween(before, match.to);
    const Vec3 part = avatar ? HumanJoints(PoseAt(match.to), *avatar).PlaceOf(match.part) : Vec3();
    const Vec3 end = Pose().Position() + Pose().DirectionToWorld(rest.way + Quat::Euler(0, rest.heading, 0) * part);
    const float share = (Min(state.time, match.to) - start) / (match.to - start);
    return (match.position - end) * match.weight * share;
}

void Animator::Show(bool runsWithSteps) {
    const bool performs = static_cast<bool>(performance.clip);
    if (!HasBegun() && !performs) return;
    if (Bone(HumanBone::Hips)) {
        GoOverTo(performs ? performance.Pose() : runsWithSteps ? PoseBetweenSteps() : CurrentPose());
    }
    MoveProperties(performs ? performance.Properties() : MovedProperties());
    if (!performs) LeadLimbs();
}

void Animator::GoOverTo(HumanPose pose) {
    if (leaving > 0) {
        leaving -= unscaled ? GetTime().UnscaledDelta() : GetTime().Delta();
        pose.Mix(leftPose, SmoothStep(leaving / TimeToLeave));
    }
    shownPose = pose;
    hasShown = true;
    figure.Take(pose, *avatar);
}

/// The states move on with the steps only, but each frame shows the figure on its way from one pose to the next.
HumanPose Animator::PoseBetweenSteps() {
    const int step = GetTime().Steps();
    if (const int passed = step - poseStep; passed > 0) {
        const HumanPose earlier = poseStep < 0 ? CurrentPose() : stepPose;
        stepPose = poseBefore = CurrentPose();
        poseBefore.Mix(earlier, 1 / static_cast<float>(passed));
        poseStep = step;
    }
    HumanPose between = poseBefore;
    between.Mix(stepPose, GetTime().StepShare());
    return between;
}

HumanPose Animator::Performance::Pose() const {
    HumanPose pose = (before ? before : clip)->PoseAt(before ? timeBefore : time);
    if (before) pose.Mix(clip->PoseAt(time), share);
    return pose;
}

std::vector<AnimatorStates::MovedProperty> Animator::Performance::Properties() const {
    std::vector<MovedProperty> moved;
    if (before) AddProperties(*before, timeBefore, 1 - share, moved);
    AddProperties(*clip, time, share, moved);
    return moved;
}

Animator::BoundProperty& Animator::Bind(const PropertyCurve& curve) {
    for (BoundProperty& each : properties) {
        if (each.curve->object == curve.object && each.curve->property == curve.property) return each;
    }
    Object* const object = curve.object.empty() ? &Owner() : Owner().Find(curve.object);
    BoundProperty& bound = properties.emplace_back(BoundProperty{&curve});
    if (object) bound.property = AnimatedProperty(*object, curve.property);
    bound.before = bound.property.Get();
    if (!bound.property) {
        LogWarning(Owner().Path() + ": no \"" + curve.object + "\" with \"" + curve.property +
                   "\" for the clip to move");
    }
    return bound;
}

void Animator::MoveProperties(const std::vector<MovedProperty>& moved) {
    for (const MovedProperty& each : moved) Bind(*each.curve);
    std::erase_if(properties, [&](BoundProperty& bound) {
        PropertyValue value;
        float weight = 0;
        for (const MovedProperty& each : moved) {
            if (each.curve->object != bound.curve->object || each.curve->property != bound.curve->property) continue;
            weight += each.weight;
            for (int i = 0; i < 4; ++i) value.parts[i] += each.value.parts[i] * each.weight;
        }
        // What no clip moves any more returns once to what it was; then it is anybody's again.
        for (int i = 0; i < 4; ++i) value.parts[i] += bound.before.parts[i] * Max(0, 1 - weight);
        bound.property.Set(value);
        return weight <= 0 && bound.property;
    });
}

void Animator::ReleaseProperties() {
    for (BoundProperty& bound : properties) bound.property.Set(bound.before);
    properties.clear();
}

void Animator::Lead(const IkGoals& value) {
    if (Bone(HumanBone::Hips)) value.Apply(figure);
}

void Animator::LeadLimbs() {
    const std::vector<AnimatorLayer>& layers = Controller().Graph().layers;
    for (size_t i = 0; i < layers.size(); ++i) {
        if (!layers[i].ik) continue;
        for (size_t j = 0; j < Owner().Components().size(); ++j) {
            Component* const component = Owner().Components()[j];
            auto* const receiver = dynamic_cast<IkReceiver*>(component);
            if (!receiver) continue;
            goals = {};
            Guard(*component, "OnAnimatorIk", [&] { receiver->OnAnimatorIk(*this, static_cast<int>(i)); });
            goals.Apply(figure);
        }
    }
}

}  // namespace engine
