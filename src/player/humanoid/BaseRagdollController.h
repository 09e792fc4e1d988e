#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/base/Tracked.h"
#include "engine/math/Quat.h"
#include "engine/physics/LayerMask.h"

namespace engine {
class Animator;
class Body;
class Object;
class World;
}  // namespace engine

namespace Vontra::Zan::Mission::Common {

class ModelHelper;

enum class RagdollState { Ragdoll, BlendToAnim, Anim };

/// Decides when someone who lies there gets up, and leads him from where and as he lies into the movement. Its owner
/// calls it each frame, and after each frame.
class BaseRagdollController : public Tracked {
public:
    BaseRagdollController(Animator& animator, Object& rootTransform, ModelHelper& modelHelper,
                          LayerMask groundedLayerMask);
    virtual ~BaseRagdollController() = default;

    void SetStandUpState(bool standUp);
    void ProcessUpdate();
    virtual void ProcessLateUpdate();
    RagdollState GetCurrentState() const { return currentState; }

protected:
    virtual void OnFailWakeupAttempt() = 0;  ///< he would, but there is no room above him
    virtual bool AdditionalStandUpCondition() = 0;
    virtual void EndStandUp() = 0;

    Object& Root() const { return *rootTransform; }
    ModelHelper& Helper() const { return *helper; }

private:
    struct LyingBone {
        Ref<Object> object;
        Vec3 position;
        Quat rotation;
    };
    double Now() const;
    bool IsLyingStill() const;
    Vec3 WayOffSaddle() const;
    bool HasHeadroom() const;
    bool IsRunOver() const;
    void SwitchBodies(bool areOn);
    void PlaceRoot();
    void MixPose(float share);
    float LowestPoint() const;

    Ref<Animator> controlledAnimator;
    Ref<Object> rootTransform;
    Ref<ModelHelper> helper;
    LayerMask layerMask;
    RagdollState currentState = RagdollState::Ragdoll;
    std::vector<Ref<Body>> bodiesForCheckVelocity;
    std::vector<LyingBone> lying;                                          // the hips first
    double knockdownTime, standUpStartTime = 0, enterInAnimStateTime = 0;  // s
    int slides = 0, attempts = 0;     // off a saddle, and to get up where there is no room, since he fell
    Vec3 headPosition, hipsPosition;  // as he lay
    float depth = 0;                  // m, of his lowest point in the ground then
};

}  // namespace Vontra::Zan::Mission::Common

namespace Vontra {
using namespace Zan::Mission::Common;
}
