/*
 * Steps an animator's layers through their states and turns what plays into poses, moved
 * properties and root motion. Restart() sizes `values` and `layers` after the graph's parameters
 * and layers, and from then on an index into one counts for the other; without a controller both
 * are empty, and lookups find nothing. Advance() follows transitions, moves the states' times on
 * and only then clears used triggers, while the pose and property methods read what the last step
 * left. They all weigh a state's clips through Mix(), so time, motion and pose agree on the
 * shares.
 */
#include "engine/animation/AnimatorStates.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "engine/animation/AnimatorGraph.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"

namespace engine {

void AnimatorStates::SetController(AnimatorController value) {
    controller = std::move(value);
    Restart();
}

void AnimatorStates::Restart() {
    // Cleared before the check, so that taking the controller away leaves no values or layers that
    // would index a graph that is gone.
    values.clear();
    layers.clear();
    if (!controller) return;
    for (const AnimatorParameter& parameter : controller.Graph().parameters) values.push_back(parameter.value);
    // Each layer begins in state 0 at time 0, with no next state and so outside of any transition.
    for (const AnimatorLayer& layer : controller.Graph().layers) layers.push_back({layer.weight, {0, 0}});
}

// Looks by name alone, whereas Set() also wants the right kind: GetInt() of a float parameter
// gives its value cut to a whole number. An unknown one reads as 0, or false.
double AnimatorStates::Get(NameId parameter) const {
    for (size_t i = 0; i < values.size(); ++i) {
        if (controller.Graph().parameters[i].id == parameter) return values[i];
    }
    return 0;
}

void AnimatorStates::Set(NameId parameter, ParameterKind kind, double value) {
    for (size_t i = 0; i < values.size(); ++i) {
        const AnimatorParameter& each = controller.Graph().parameters[i];
        if (each.id != parameter || each.kind != kind) continue;
        values[i] = value;
        return;
    }
#ifdef DEVELOPMENT
    // Without a controller there are no values, and setting parameters stays silent.
    if (!values.empty()) ReportUnknown(parameter, kind);
#endif
}

void AnimatorStates::ReportUnknown(NameId parameter, ParameterKind kind) {
    // Remembered by name, not by kind: a name reported once as a float is not reported again as a
    // bool.
    if (std::find(unknown.begin(), unknown.end(), parameter) != unknown.end()) return;
    unknown.push_back(parameter);
    // In the order of ParameterKind, whose number picks the word.
    static constexpr const char* Kinds[] = {"float", "int", "bool", "trigger"};
    std::string known;
    for (const AnimatorParameter& each : controller.Graph().parameters) known += " " + each.name;
    LogError("the animator " + controller.File().Name() + " has no " + Kinds[static_cast<int>(kind)] + " " +
             parameter.Text() + ", only" + known);
}

void AnimatorStates::SetFloat(NameId parameter, float value) { Set(parameter, ParameterKind::Float, value); }
void AnimatorStates::SetInt(NameId parameter, int value) { Set(parameter, ParameterKind::Int, value); }
void AnimatorStates::SetBool(NameId parameter, bool value) { Set(parameter, ParameterKind::Bool, value); }
void AnimatorStates::SetTrigger(NameId parameter) { Set(parameter, ParameterKind::Trigger, 1); }
void AnimatorStates::ResetTrigger(NameId parameter) { Set(parameter, ParameterKind::Trigger, 0); }

void AnimatorStates::SetFloat(NameId parameter, float value, float damping, float delta) {
    const float before = GetFloat(parameter);
    // The share of the gap that is closed depends on the step: with damping 0.1 and delta 0.02 it
    // is 0.02 / 0.12, a sixth, so five steps close about 60 percent. A delta of 0 changes nothing,
    // and is kept out because with no damping it would divide 0 by 0.
    if (delta > 0) SetFloat(parameter, before + (value - before) * (delta / (damping + delta)));
}

int AnimatorStates::LayerIndex(std::string_view name) const {
    for (size_t i = 0; i < layers.size(); ++i) {
        if (controller.Graph().layers[i].name == name) return static_cast<int>(i);
    }
    return -1;
}

float AnimatorStates::LayerWeight(int layer) const { return HasLayer(layer) ? layers[layer].weight : 0; }

void AnimatorStates::SetLayerWeight(int layer, float weight) {
    // The first layer takes a weight as well, but poses and properties count that layer in full
    // whatever it is.
    if (HasLayer(layer)) layers[layer].weight = Clamp01(weight);
}

AnimatorStateInfo AnimatorStates::State(int layer) const {
    if (!HasLayer(layer)) return {};
    const Playing& current = layers[layer].current;
    const AnimatorState& state = StateOf(layer, current);
    // Name and tag are views of the graph's own strings, so they hold only as long as the graph
    // does.
    return {state.name, state.tag, static_cast<float>(current.time)};
}

bool AnimatorStates::IsInTransition(int layer) const { return HasLayer(layer) && layers[layer].IsInTransition(); }

void AnimatorStates::CrossFade(NameId state, float seconds, int layer) {
    if (!HasLayer(layer)) return;
    const std::vector<AnimatorState>& states = controller.Graph().layers[layer].states;
    for (size_t i = 0; i < states.size(); ++i) {
        if (states[i].id == state) return GoTo(layers[layer], {static_cast<int>(i), 0}, seconds);
    }
}

void AnimatorStates::GoTo(Layer& layer, Playing next, float lasts) {
    // A transition cut short has to drop one of its two states. At a share of 0.7 the next one
    // becomes the start of the new transition, at 0.3 the current one stays.
    if (layer.NextShare() > 0.5f) layer.current = layer.next;  // goes on from what mostly shows
    layer.next = {};
    // Switching at once also keeps `lasts` above 0 during any transition, which NextShare()
    // divides by.
    if (lasts <= 0) {
        layer.current = next;
        return;
    }
    layer.next = next;
    layer.passed = 0;
    layer.lasts = lasts;
}

const AnimatorState& AnimatorStates::StateOf(int layer, const Playing& playing) const {
    return controller.Graph().layers[layer].states[playing.state];
}

uint64_t AnimatorStates::Hash(uint64_t hash) const {
    for (const Layer& layer : layers) {
        // The order of layers counts, and the time goes in bit by bit, so that even the smallest
        // difference changes the result.
        hash = (hash ^ static_cast<uint64_t>(layer.current.state)) * 0x100000001b3u;
        hash = (hash ^ std::bit_cast<uint64_t>(layer.current.time)) * 0x100000001b3u;
    }
    return hash;
}

AnimatorStates::Mixture AnimatorStates::Mix(const AnimatorState& state) const {
    Mixture mixture;
    float total = 0;
    const auto add = [&](SlotIndex slot, float weight) {
        const Asset<AnimationClip> clip = slot.index < 0 ? Asset<AnimationClip>() : controller.Clip(slot.index);
        // Empty slots and clips without weight are left out before the shares are made, so the
        // others fill the whole. Clips beyond the array's size are dropped.
        if (!clip || weight <= 0 || mixture.count == Mixture::Largest) return;
        mixture.parts[mixture.count++] = {&*clip, weight};
        total += weight;
    };
    add(state.clip, 1);
    if (!state.blend.points.empty()) {
        const std::vector<ParameterIndex>& by = state.blend.by;
        const Vec2 place = state.blend.Place(static_cast<float>(ValueAt(by[0].index)),
                                             by.size() > 1 ? static_cast<float>(ValueAt(by[1].index)) : 0);
        for (const ClipBlend::Point& point : state.blend.points) add(point.clip, state.blend.ShareOf(point, place));
    }
    // Steps set the pace: between standing and walking a figure takes smaller steps, not slower ones.
    float length = 0, paces = 0;
    // Example: half standing (stride 0, length 2) and half walking (stride 1.5, length 1) give
    // paces of 0.025 and 0.775, and a length of 0.825 / 0.8, about 1.03: almost that of the walk.
    // The 0.05 lets clips without a stride still have a length.
    for (int i = 0; i < mixture.count; ++i) {
        auto& [clip, weight] = mixture.parts[i];
        weight /= total;
        const float pace = weight * (0.05f + clip->Stride());
        length += pace * clip->Length();
        paces += pace;
    }
    mixture.length = paces > 0 ? length / paces : state.length;
    return mixture;
}

RootMotion AnimatorStates::Advance(float delta) {
    RootMotion motion;
    for (size_t i = 0; i < layers.size(); ++i) {
        const RootMotion ofLayer = AdvanceLayer(static_cast<int>(i), delta);
        // Upper layers move on too, but only the first one carries the figure.
        if (i == 0) motion = ofLayer;
    }
    // Only after the last layer, so that a trigger used by one layer can still start a transition
    // in another during the same step.
    for (const int trigger : usedTriggers) values[trigger] = 0;
    usedTriggers.clear();
    return motion;
}

RootMotion AnimatorStates::AdvanceLayer(int index, float delta) {
    Layer& layer = layers[index];
    // A running transition is not interrupted from here; only CrossFade() does that. One that
    // begins now already advances in this step.
    if (!layer.IsInTransition()) FollowTransitions(index);
    const RootMotion motion = AdvanceState(index, layer.current, delta);
    if (!layer.IsInTransition()) return motion;

    const RootMotion next = AdvanceState(index, layer.next, delta);
    layer.passed = Min(layer.passed + delta, layer.lasts);
    const float share = layer.NextShare();
    if (share >= 1) {
        layer.current = layer.next;
        layer.next = {};
    }
    return {Lerp(motion.way, next.way, share), Lerp(motion.heading, next.heading, share)};
}

RootMotion AnimatorStates::AdvanceState(int layer, Playing& playing, float delta) {
    const AnimatorState& state = StateOf(layer, playing);
    const Mixture mixture = Mix(state);
    const double speed = state.speed * (state.speedBy.index < 0 ? 1 : ValueAt(state.speedBy.index));
    const double before = playing.time;
    // Time counts in lengths: 0.02 seconds at speed 1.5 in a mixture 0.6 long add 0.05. It runs on
    // past 1, and a negative speed stops at 0.
    playing.time = std::fmax(0, before + delta * speed / mixture.length);
    return Motion(mixture, before, playing.time);
}

RootMotion AnimatorStates::Motion(const Mixture& mixture, double from, double to) const {
    RootMotion sum;
    for (int i = 0; i < mixture.count; ++i) {
        const RootMotion part = mixture.parts[i].clip->MotionBetween(from, to);
        sum.way += part.way * mixture.parts[i].weight;
        sum.heading += part.heading * mixture.parts[i].weight;
    }
    return sum;
}

void AnimatorStates::FollowTransitions(int index) {
    const AnimatorLayer& data = controller.Graph().layers[index];
    Layer& layer = layers[index];
    const auto follow = [&](const std::vector<AnimatorTransition>& transitions, bool fromAny) {
        for (const AnimatorTransition& each : transitions) {
            if (!AreMet(each, layer.current)) continue;
            // Otherwise a lasting condition such as "!OnGround" would start the same state again
            // and again for as long as it holds.
            if (fromAny && each.to.index == layer.current.state && !UsesTrigger(each)) continue;
            for (const AnimatorCondition& condition : each.when.all) {
                if (controller.Graph().parameters[condition.parameter].kind == ParameterKind::Trigger) {
                    // Only noted here; Advance() resets them when all layers are through.
                    usedTriggers.push_back(condition.parameter);
                }
            }
            GoTo(layer, {each.to.index, each.startsAt}, each.lasts);
            return true;
        }
        return false;
    };
    // Those from any state go first, and within a list the first that fits wins, so the order in
    // the data decides. At most one is followed per call.
    if (!follow(data.any, true)) follow(data.states[layer.current.state].next, false);
}

bool AnimatorStates::AreMet(const AnimatorTransition& transition, const Playing& current) const {
    for (const AnimatorCondition& condition : transition.when.all) {
        if (!condition.IsMet(values[condition.parameter])) return false;
    }
    // Without conditions the loop passes, and this time alone decides.
    return current.time >= transition.after;
}

bool AnimatorStates::UsesTrigger(const AnimatorTransition& transition) const {
    for (const AnimatorCondition& condition : transition.when.all) {
        if (controller.Graph().parameters[condition.parameter].kind == ParameterKind::Trigger) return true;
    }
    return false;
}

AnimatorStates::LayerPose AnimatorStates::PoseOf(const AnimatorState& state, double time) const {
    const Mixture mixture = Mix(state);
    LayerPose result;
    for (int i = 0; i < mixture.count; ++i) {
        const auto& [clip, weight] = mixture.parts[i];
        if (!clip->HasPoses()) continue;
        result.weight += weight;
        // True for the first part, which has nothing to be mixed with. Each later one is mixed in
        // by its share of the sum so far: weights 0.2, 0.3, 0.5 mix by 0.6 and then 0.5, which
        // leaves the first 0.4 * 0.5 = 0.2.
        if (result.weight == weight) {
            result.pose = clip->PoseAt(time);
        } else {
            result.pose.Mix(clip->PoseAt(time), weight / result.weight);
        }
    }
    return result;
}

AnimatorStates::LayerPose AnimatorStates::PoseOf(int index) const {
    const Layer& layer = layers[index];
    LayerPose result = PoseOf(StateOf(index, layer.current), layer.current.time);
    if (!layer.IsInTransition()) return result;
    const LayerPose next = PoseOf(StateOf(index, layer.next), layer.next.time);
    const float share = layer.NextShare();
    // A side without poses must not pull the other towards an empty pose. It only lowers the
    // weight, so an upper layer fades in or out over those below.
    if (result.weight <= 0) {
        result.pose = next.pose;
    } else if (next.weight > 0) {
        result.pose.Mix(next.pose, share);
    }
    result.weight = Lerp(result.weight, next.weight, share);
    return result;
}

HumanPose AnimatorStates::CurrentPose() const {
    HumanPose pose;
    for (size_t i = 0; i < layers.size(); ++i) {
        if (i > 0 && layers[i].weight <= 0) continue;
        const LayerPose layer = PoseOf(static_cast<int>(i));
        if (i == 0) {
            pose = layer.pose;
        } else {
            // Lies over the layers before it, on the bones of its mask only.
            pose.Mix(layer.pose, layer.weight * layers[i].weight, controller.Graph().layers[i].bones.bones);
        }
    }
    return pose;
}

void AnimatorStates::AddProperties(const AnimationClip& clip, double time, float weight,
                                   std::vector<MovedProperty>& moved) {
    for (const PropertyCurve& curve : clip.Curves()) moved.push_back({&curve, curve.At(clip.ShareAt(time)), weight});
}

std::vector<AnimatorStates::MovedProperty> AnimatorStates::MovedProperties() const {
    std::vector<MovedProperty> moved;
    const auto add = [&](int layer, const Playing& playing, float share) {
        const Mixture mixture = Mix(StateOf(layer, playing));
        for (int i = 0; i < mixture.count; ++i) {
            AddProperties(*mixture.parts[i].clip, playing.time, share * mixture.parts[i].weight, moved);
        }
    };
    for (size_t i = 0; i < layers.size(); ++i) {
        const Layer& layer = layers[i];
        const float weight = i == 0 ? 1 : layer.weight;
        // A layer of weight 0.5 at a share of 0.4 gives its current state 0.3 and the next one
        // 0.2. The same property may be listed several times, as nothing is merged here.
        add(static_cast<int>(i), layer.current, weight * (1 - layer.NextShare()));
        if (layer.IsInTransition()) add(static_cast<int>(i), layer.next, weight * layer.NextShare());
    }
    return moved;
}

// Needs a first layer, so HasBegun() must be true. Transitions and upper layers do not count.
HumanPose AnimatorStates::PoseAt(double time) const { return PoseOf(StateOf(0, layers[0].current), time).pose; }

RootMotion AnimatorStates::MotionBetween(double from, double to) const {
    return Motion(Mix(StateOf(0, layers[0].current)), from, to);
}

}  // namespace engine
