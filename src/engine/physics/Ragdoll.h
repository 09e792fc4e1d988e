#pragma once

#include "engine/animation/HumanBone.h"
#include "engine/objects/Component.h"
#include "engine/physics/LayerMask.h"

namespace engine {

class Animator;

/// Lets the figure of the animator beside it go limp, and get up from where and as it lies. While it is limp, the
/// bodies and colliders on its bones take the place of those on its own object, which goes along below its hips. Until
/// then the bones' bodies rest, since the animator moves them. Their colliders do too, unless they have a layer for
/// that time, on which shots find them.
class Ragdoll final : public Component {
    COMPONENT()

    LayerMask FIELD(ground, LayerMask::Visible());  ///< that it gets up on
    float FIELD(hold, 0.1f, "s", {0, 10});          ///< that it still lies once it gets up: the animator needs a moment
    float FIELD(blend, 0.5f, "s", {0.01, 10});      ///< after that, until the animator alone moves it
    Layer FIELD(upright);                           ///< of the bones' colliders while they follow the animator
    Layer FIELD(limp);                              ///< and while they don't; none said: they keep theirs

public:
    enum class State { Animated, Limp, GettingUp };
    State GetState() const { return state; }

    /// It falls from the pose that it has, and with the speed from before the last step: the blow that knocks it down
    /// pushed the upright body as a whole, and is to push the bone that it hits.
    void GoLimp();
    /// Or on its back. The animator's next state has to begin like that.
    bool LiesOnChest() const;
    void GetUp();

private:
    struct Lying {
        Vec3 position;  // relative to the bone above; of the hips in the world
        Quat rotation;
    };

    void OnCreated() override { SwitchBones(); }
    void OnStep() override;
    void OnAfterFrame() override;
    void OnDisabled() override;

    Animator& GetAnimator() const;
    Object& Bone(HumanBone bone) const;
    template <class Visit>
    void ForEachBone(Visit visit) const;

    void SwitchBodies();
    void SwitchBones();
    void RememberSpeed();
    void StandOnGround();
    void TurnToHead();
    void MixPose(float share);
    float LowestPoint() const;

    State state = State::Animated;
    Vec3 speed, turnSpeed;  // m/s and radians/s, before the last step
    double since = 0;       // s, when it began to get up
    Lying lying[HumanBoneCount];
    Vec3 headWay;     // from the hips to the head, as it lay
    float depth = 0;  // m, of its lowest point in the ground then
};

}  // namespace engine
