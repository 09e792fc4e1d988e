#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/base/NameId.h"

namespace engine {

// What stands in data/animators/<name>.json5: states, what leads from one to the next, and the clips that they show.
//
//   {
//       floats: {Forward: 0}, ints: {HitID: 0}, bools: {OnGround: true}, triggers: ["Hit"],
//       layers: [{name: "Base", states: [
//           {name: "Move", blend: {by: ["Forward"], clips: [[0, "Idle"], [0.5, "Walk"], [1, "Run"]]},
//               next: [{to: "Fall", when: "!OnGround"}]},
//           {name: "Fall", tag: "InAir", clip: "Fall", next: [{to: "Move", when: "OnGround and Forward < 1"}]},
//           {name: "Hurt", clip: "Hurt", next: [{to: "Move"}]},
//       ], any: [{to: "Hurt", when: "Hit"}]}],
//       clips: {Hurt: "HurtLeft"},
//   }
//
// The name of a clip is a slot: it shows the clip of that name, or what `clips` puts in its place, or what the game
// does. {base: "Human", clips: {...}} is another animator with other clips in some of its slots.

enum class ParameterKind { Float, Int, Bool, Trigger };

struct AnimatorParameter {
    std::string name;
    NameId id;
    ParameterKind kind;
    double value;  ///< at the start
};

/// Of the animator's parameters, clip slots or states of the same layer, by its name in the data.
struct ParameterIndex {
    int index = -1;
};
struct SlotIndex {
    int index = -1;
};
struct StateIndex {
    int index = -1;
};

struct AnimatorCondition {
    enum class Test { Equal, NotEqual, Greater, Less };

    int parameter = -1;
    Test test = Test::NotEqual;
    double value = 0;

    bool IsMet(double current) const {
        switch (test) {
            case Test::Equal:
                return current == value;
            case Test::NotEqual:
                return current != value;
            case Test::Greater:
                return current > value;
            default:
                return current < value;
        }
    }
};

/// "OnGround", "!OnGround", "HitID == 2", "HitID != 2", "Forward > 0.5", "Forward < 0.5", several joined by "and"
struct AnimatorConditions {
    std::vector<AnimatorCondition> all;
};

struct AnimatorTransition {
    StateIndex FIELD(to);
    AnimatorConditions FIELD(when);
    float FIELD(after, 0);  ///< not before this time of the state, in its lengths; 1 if there are no conditions either
    float FIELD(lasts, 0.15f, "s", {0, 60});
    float FIELD(startsAt, 0);  ///< of the next state, in its lengths
};

/// Mixes clips that stand at places: along a line, or around a middle by strength and direction.
struct ClipBlend {
    struct Point {
        Vec2 at;  ///< with two parameters: its strength, and its direction in radians
        SlotIndex clip;
    };
    std::vector<ParameterIndex> by;  ///< one or two
    std::vector<Point> points;

    /// Where the parameters' values are, as points are.
    Vec2 Place(float first, float second) const;
    /// How much a point counts at that place, against the others. It alone counts where it stands itself.
    float ShareOf(const Point& point, Vec2 place) const;
};

struct AnimatorState {
    std::string FIELD(name);
    std::string FIELD(tag);
    SlotIndex FIELD(clip);
    ClipBlend FIELD(blend);                     ///< several clips, mixed by parameters
    float FIELD(length, 1, "s", {0.01, 3600});  ///< when there is no clip that rules it
    float FIELD(speed, 1);
    ParameterIndex FIELD(speedBy);  ///< times this one
    std::vector<AnimatorTransition> FIELD(next);

    NameId id;
};

/// Bones by name, each with all that hangs on it; all when none is named.
struct BoneMask {
    unsigned bones = ~0u;
};

struct AnimatorLayer {
    std::string FIELD(name);
    float FIELD(weight, 1, nullptr, {0, 1});  ///< at the start; that of the first layer is always 1
    BoneMask FIELD(bones);
    bool FIELD(ik);                              ///< asks the object's IkReceivers where its limbs shall go
    std::vector<AnimatorState> FIELD(states);    ///< it starts in the first one
    std::vector<AnimatorTransition> FIELD(any);  ///< from whatever state; back into the same one only by a trigger
};

struct AnimatorGraph {
    static constexpr const char* Folder = "animators";

    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorLayer> layers;
    std::vector<std::string> slots;
    std::vector<Asset<AnimationClip>> clips;  ///< in the slots at the start

    Asset<AnimatorGraph> base;  ///< whose parameters, layers and slots this has

    const AnimatorGraph& Root() const { return base ? base->Root() : *this; }
};

DECLARE_TYPE_READ(ParameterIndex)
DECLARE_TYPE_READ(SlotIndex)
DECLARE_TYPE_READ(StateIndex)
DECLARE_TYPE_READ(AnimatorConditions)
DECLARE_TYPE_READ(ClipBlend)
DECLARE_TYPE_READ(BoneMask)
DECLARE_TYPE_READ(AnimatorLayer)
DECLARE_TYPE_READ(AnimatorGraph)

}  // namespace engine
