#pragma once

#include "engine/animation/AnimatedProperty.h"
#include "engine/animation/AnimatorStates.h"
#include "engine/animation/Avatar.h"
#include "engine/animation/HumanFigure.h"
#include "engine/animation/IkGoals.h"

namespace engine {

class MotionTarget;

/// A part of the figure shall be at a place in the world at a certain time of the current state, such as the hands on
/// the edge that it climbs.
struct TargetMatch {
    HumanBone part = HumanBone::Hips;
    Vec3 position;
    Vec3 weight = Vec3::One();  ///< of each axis
    float from = 0, to = 1;     ///< times of the state: the way there is spread over them
};

/// Moves a figure, and other objects below its own, as a controller says. Beside a MotionTarget it runs with the
/// physics steps, else with the frames. Without a model it runs just the same.
class Animator final : public Component, public AnimatorStates {
    DECLARE_COMPONENT()
    Asset<Avatar> FIELD(avatar);

public:
    bool FIELD(rootMotion, true);  ///< the clips' way moves the owner
    bool FIELD(unscaled);          ///< goes on while the game is paused: for menus
    bool FIELD(keepsPose);         ///< the states go on, but the figure doesn't show it

    /// Starts anew. The figure goes over to it from the pose that it has.
    void SetController(AnimatorController value);
    /// The figure has the new pose at once: it has been put somewhere else, too.
    void CutPose() { leaving = 0, poseStep = -1; }
    /// The bones are looked for anew; without an avatar they are left alone.
    void SetAvatar(Asset<Avatar> value);
    Asset<Avatar> GetAvatar() const { return avatar; }
    Object* Bone(HumanBone bone);

    /// Whether the pose that it shows rests on the ground.
    bool IsOnGround() const { return shownPose.ground > 0.5f; }
    /// Whether the figure is on its way from the pose in which another controller left it.
    bool IsGoingOver() const { return leaving > 0; }

    void MatchTarget(const TargetMatch& target);

    /// A clip at one moment of it, perhaps on the way from another one.
    struct Performance {
        Asset<AnimationClip> clip;
        double time = 0;
        Asset<AnimationClip> before;
        double timeBefore = 0;
        float share = 1;  ///< of `clip`

    private:
        friend class Animator;
        HumanPose Pose() const;
        std::vector<MovedProperty> Properties() const;
    };
    /// Shows that in place of its states, which wait until it is called without a clip.
    void Perform(const Performance& value) { performance = value; }

    IkGoals& Goals() { return goals; }
    /// Leads the figure away from the pose that this frame has given it, for code that runs after that.
    void Lead(const IkGoals& value);

private:
    friend class Animators;

    /// A property that clips move, and what it was before.
    struct BoundProperty {
        const PropertyCurve* curve;
        AnimatedProperty property;
        PropertyValue before;
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void RunStep();
    void RunFrame();
    void Run(float delta, MotionTarget* target);
    Vec3 MatchingWay(float before);
    void Show(bool runsWithSteps);
    HumanPose PoseBetweenSteps();
    void GoOverTo(HumanPose pose);
    void MoveProperties(const std::vector<MovedProperty>& moved);
    BoundProperty& Bind(const PropertyCurve& curve);
    void ReleaseProperties();
    void LeadLimbs();

    HumanFigure figure;
    bool isBound = false;
    HumanPose stepPose, poseBefore;  // of the last physics step and the one before it
    int poseStep = -1;
    HumanPose shownPose, leftPose;  // what the figure shows, and where it comes from after a change of the controller
    bool hasShown = false;
    float leaving = 0;  // s that it still shows a part of that
    std::vector<BoundProperty> properties;
    IkGoals goals;
    Performance performance;
    TargetMatch match;
    NameId matchedState;  // none: no part is on its way to a place
};

}  // namespace engine
