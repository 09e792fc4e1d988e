#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimatorController.h"
#include "engine/base/NameId.h"

namespace engine {

struct AnimatorState;
struct AnimatorTransition;
enum class ParameterKind;

/// What an animator plays on one layer.
struct AnimatorStateInfo {
    std::string_view name, tag;
    float time = 0;  ///< in its lengths: goes on counting when it repeats or is over
};

/// Follows an AnimatorController: parameters, and states that change by them. It needs no model.
/// Parameters, states and layers that the controller lacks, or has of another kind, are passed over. The development
/// build calls such a parameter an error, once.
class AnimatorStates {
public:
    AnimatorStates() = default;
    AnimatorStates(const AnimatorStates&) = delete;

    /// Starts anew with all parameters at their first values. To go on with other clips, exchange those:
    /// `animator.Controller().SetClips(other)`.
    void SetController(AnimatorController value);
    AnimatorController& Controller() { return controller; }
    const AnimatorController& Controller() const { return controller; }

    void SetFloat(NameId parameter, float value);
    /// Goes most of the way to the value within `damping` seconds, when called again and again.
    void SetFloat(NameId parameter, float value, float damping, float delta);
    void SetInt(NameId parameter, int value);
    void SetBool(NameId parameter, bool value);
    /// Stays set until a transition uses it.
    void SetTrigger(NameId parameter);
    void ResetTrigger(NameId parameter);
    float GetFloat(NameId parameter) const { return static_cast<float>(Get(parameter)); }
    int GetInt(NameId parameter) const { return static_cast<int>(Get(parameter)); }
    bool GetBool(NameId parameter) const { return Get(parameter) != 0; }

    /// -1 when there is none of that name.
    int LayerIndex(std::string_view name) const;
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);  ///< 0 to 1

    /// During a transition this is still the state that it leaves.
    AnimatorStateInfo State(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;
    /// From its start, even if it is playing.
    void Play(NameId state, int layer = 0) { CrossFade(state, 0, layer); }
    void CrossFade(NameId state, float seconds, int layer = 0);

protected:
    /// A property that a clip is moving.
    struct MovedProperty {
        const PropertyCurve* curve;
        PropertyValue value;
        float weight;
    };

    /// All layers go back to their first state, all parameters to their first values.
    void Restart();
    bool HasBegun() const { return !layers.empty(); }
    RootMotion Advance(float delta);
    uint64_t Hash(uint64_t hash) const;
    /// All layers together.
    HumanPose CurrentPose() const;
    std::vector<MovedProperty> MovedProperties() const;
    static void AddProperties(const AnimationClip& clip, double time, float weight, std::vector<MovedProperty>& moved);
    /// Of the first layer's current state alone, at any time of it.
    HumanPose PoseAt(double time) const;
    RootMotion MotionBetween(double from, double to) const;

private:
    struct Playing {
        int state = -1;
        double time = 0;  // in its lengths
    };
    struct Layer {
        float weight = 1;
        Playing current, next;  // there is a next one during a transition
        float passed = 0, lasts = 0;

        bool IsInTransition() const { return next.state >= 0; }
        float NextShare() const { return IsInTransition() ? passed / lasts : 0; }
    };
    /// The clips of a state, each with its share.
    struct Mixture {
        struct Part {
            const AnimationClip* clip;
            float weight;
        };
        static constexpr int Largest = 16;
        Part parts[Largest];
        int count = 0;
        float length = 0;
    };
    struct LayerPose {
        HumanPose pose;
        float weight = 0;
    };

    double Get(NameId parameter) const;
    void Set(NameId parameter, ParameterKind kind, double value);
    void ReportUnknown(NameId parameter, ParameterKind kind);
    double ValueAt(int parameter) const { return parameter < 0 ? 0 : values[parameter]; }
    bool HasLayer(int layer) const { return layer >= 0 && layer < static_cast<int>(layers.size()); }

    const AnimatorState& StateOf(int layer, const Playing& playing) const;
    Mixture Mix(const AnimatorState& state) const;
    RootMotion AdvanceLayer(int index, float delta);
    RootMotion AdvanceState(int layer, Playing& playing, float delta);
    RootMotion Motion(const Mixture& mixture, double from, double to) const;
    void FollowTransitions(int layer);
    bool AreMet(const AnimatorTransition& transition, const Playing& current) const;
    bool UsesTrigger(const AnimatorTransition& transition) const;
    static void GoTo(Layer& layer, Playing next, float lasts);
    LayerPose PoseOf(int layer) const;
    LayerPose PoseOf(const AnimatorState& state, double time) const;

    AnimatorController FIELD(controller);
    std::vector<double> values;     // of the parameters
    std::vector<int> usedTriggers;  // in this run: each layer may use the same one
    std::vector<Layer> layers;
    std::vector<NameId> unknown;  // that have been asked for
};

}  // namespace engine
