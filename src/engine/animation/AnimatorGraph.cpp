#include "engine/animation/AnimatorGraph.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/data/Value.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

/// From one strength and direction to another; nothing in the middle has a direction.
Vec2 PolarWay(Vec2 from, Vec2 to, float meanStrength) {
    constexpr float WeightOfDirection = 2;
    float turn = from.x > 0 && to.x > 0 ? to.y - from.y : 0;
    if (turn > Pi) turn -= 2 * Pi;
    if (turn < -Pi) turn += 2 * Pi;
    return {(to.x - from.x) / meanStrength, turn * WeightOfDirection};
}

}  // namespace

Vec2 ClipBlend::Place(float first, float second) const {
    if (by.size() < 2) return {first, 0};
    return {Vec2(first, second).Length(), std::atan2(first, second)};
}

float ClipBlend::ShareOf(const Point& point, Vec2 place) const {
    float share = 1;
    for (const Point& other : points) {
        Vec2 towards = other.at - point.at, way = place - point.at;
        if (&other == &point || towards.SquaredLength() == 0) continue;
        if (by.size() > 1) {
            const float meanStrength = (other.at.x + point.at.x) / 2;
            towards = PolarWay(point.at, other.at, meanStrength);
            way = PolarWay(point.at, place, meanStrength);
        }
        const float passed = Dot(way, towards), whole = towards.SquaredLength();
        if (passed >= whole) return 0;  // at the other one, or beyond
        share = std::min(share, 1 - passed / whole);
    }
    return share;
}

namespace {

/// Knows what the names in an animator's file may mean.
class GraphReader : public AssetReader {
public:
    GraphReader(std::string file, Assets& assets, AnimatorGraph& graph)
        : AssetReader(std::move(file), assets), graph(graph) {}

    AnimatorGraph& graph;
    std::vector<std::string_view> states;  // of the layer that is being read

    std::vector<std::string_view> Parameters() const {
        std::vector<std::string_view> names;
        for (const AnimatorParameter& each : graph.parameters) names.push_back(each.name);
        return names;
    }
};

GraphReader& AsGraph(Reader& reader) { return static_cast<GraphReader&>(reader); }

/// Where the name stands in that list, or -1 after a mistake.
int FindName(std::string_view name, const std::vector<std::string_view>& names, const char* what, const Value& at,
             Reader& reader) {
    const auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return static_cast<int>(found - names.begin());
    reader.Mistake(at, "no " + std::string(what) + " \"" + std::string(name) + "\"" + DidYouMean(name, names));
    return -1;
}

std::string_view Trimmed(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

AnimatorCondition ReadCondition(std::string_view text, const Value& at, Reader& reader) {
    AnimatorCondition condition;
    constexpr std::string_view Signs[] = {"==", "!=", ">", "<"};
    std::string_view name = text;
    for (int i = 0; i < 4; ++i) {
        const size_t place = text.find(Signs[i]);
        if (place == std::string_view::npos) continue;
        name = Trimmed(text.substr(0, place));
        const std::string_view number = Trimmed(text.substr(place + Signs[i].size()));
        const auto result = std::from_chars(number.data(), number.data() + number.size(), condition.value);
        if (result.ec != std::errc() || result.ptr != number.data() + number.size()) {
            reader.Mistake(at, "\"" + std::string(number) + "\" is no number");
        }
        condition.test = static_cast<AnimatorCondition::Test>(i);
        break;
    }
    if (name.starts_with('!')) {
        name.remove_prefix(1);
        condition.test = AnimatorCondition::Test::Equal;
    }
    condition.parameter = FindName(name, AsGraph(reader).Parameters(), "parameter", at, reader);
    return condition;
}

int AddSlot(AnimatorGraph& graph, const std::string& name, const Value& clip, Reader& reader) {
    graph.slots.push_back(name);
    graph.clips.emplace_back();
    TypeIo<Asset<AnimationClip>>::Read(clip, graph.clips.back(), reader);
    return static_cast<int>(graph.slots.size()) - 1;
}

}  // namespace

void TypeIo<ParameterIndex>::Read(const Value& from, ParameterIndex& to, Reader& reader) {
    if (!from.AsText()) return reader.WrongKind(from, "the name of a parameter");
    to.index = FindName(*from.AsText(), AsGraph(reader).Parameters(), "parameter", from, reader);
}

void TypeIo<StateIndex>::Read(const Value& from, StateIndex& to, Reader& reader) {
    if (!from.AsText()) return reader.WrongKind(from, "the name of a state");
    to.index = FindName(*from.AsText(), AsGraph(reader).states, "state", from, reader);
}

void TypeIo<SlotIndex>::Read(const Value& from, SlotIndex& to, Reader& reader) {
    if (!from.AsText()) return reader.WrongKind(from, "the name of a clip");
    AnimatorGraph& graph = AsGraph(reader).graph;
    const auto found = std::find(graph.slots.begin(), graph.slots.end(), *from.AsText());
    to.index = found != graph.slots.end() ? static_cast<int>(found - graph.slots.begin())
                                          : AddSlot(graph, *from.AsText(), from, reader);
}

void TypeIo<AnimatorConditions>::Read(const Value& from, AnimatorConditions& to, Reader& reader) {
    if (!from.AsText()) return reader.WrongKind(from, "a condition such as \"OnGround and Forward > 0.5\"");
    std::string_view rest = *from.AsText();
    while (!rest.empty()) {
        const size_t end = std::min(rest.find(" and "), rest.size());
        const AnimatorCondition condition = ReadCondition(Trimmed(rest.substr(0, end)), from, reader);
        if (condition.parameter >= 0) to.all.push_back(condition);
        rest.remove_prefix(std::min(end + 5, rest.size()));
    }
}

// {by: ["Side", "Forward"], clips: [[[0, 1], "Run"], ...]}; with one parameter [1, "Run"]
void TypeIo<ClipBlend>::Read(const Value& from, ClipBlend& to, Reader& reader) {
    const Value *by = from.Find("by"), *clips = from.Find("clips");
    if (!by || !clips || !clips->AsList())
        return reader.WrongKind(from, "{by: [parameters], clips: [[place, clip], ...]}");
    TypeIo<std::vector<ParameterIndex>>::Read(*by, to.by, reader);
    if (to.by.empty() || to.by.size() > 2) return reader.Mistake(*by, "one or two parameters can mix clips");
    for (const Value& item : *clips->AsList()) {
        if (!item.AsList() || item.AsList()->size() != 2) return reader.WrongKind(item, "[place, clip]");
        const Value& place = (*item.AsList())[0];
        ClipBlend::Point& point = to.points.emplace_back();
        Vec2 at;
        if (to.by.size() == 1) {
            TypeIo<float>::Read(place, at.x, reader);
        } else {
            TypeIo<Vec2>::Read(place, at, reader);
        }
        point.at = to.Place(at.x, at.y);
        TypeIo<SlotIndex>::Read((*item.AsList())[1], point.clip, reader);
    }
}

void TypeIo<BoneMask>::Read(const Value& from, BoneMask& to, Reader& reader) {
    std::vector<std::string> names;
    TypeIo<std::vector<std::string>>::Read(from, names, reader);
    to.bones = 0;
    for (const std::string& name : names) {
        const NamedBones named = FindBones(name);
        if (named.bone == HumanBone::Count) return reader.Mistake(from, "no bone \"" + name + "\"");
        to.bones |= 1u << static_cast<int>(named.bone);
        if (named.bothSides) to.bones |= 1u << static_cast<int>(MirrorOf(named.bone));
    }
    for (int i = 1; i < HumanBoneCount; ++i) {
        if (to.bones >> static_cast<int>(ParentOf(static_cast<HumanBone>(i))) & 1) to.bones |= 1u << i;
    }
}

void TypeIo<AnimatorLayer>::Read(const Value& from, AnimatorLayer& to, Reader& reader) {
    std::vector<std::string_view>& names = AsGraph(reader).states;
    names.clear();
    if (const Value* states = from.Find("states"); states && states->AsList()) {
        for (const Value& state : *states->AsList()) {
            const Value* const name = state.Find("name");
            names.push_back(name && name->AsText() ? *name->AsText() : std::string_view());
        }
    }
    ReadRecord(from, &to, DescriptionOf<AnimatorLayer>(), reader);
    if (to.states.empty()) {
        reader.Mistake(from, "a layer needs states");
        to.states.emplace_back();
    }
    const auto finish = [](std::vector<AnimatorTransition>& transitions) {
        std::erase_if(transitions, [](const AnimatorTransition& each) { return each.to.index < 0; });
        for (AnimatorTransition& each : transitions) {
            if (each.when.all.empty() && each.after <= 0) each.after = 1;
        }
    };
    finish(to.any);
    for (AnimatorState& state : to.states) {
        state.id = state.name;
        finish(state.next);
    }
}

namespace {

void ReadParameters(const Value& from, ParameterKind kind, AnimatorGraph& to, Reader& reader) {
    const auto add = [&](const std::string& name, double value) {
        for (const AnimatorParameter& each : to.parameters) {
            if (each.id == NameId(name)) reader.Mistake(from, "\"" + name + "\" collides with \"" + each.name + "\"");
        }
        to.parameters.push_back({name, name, kind, value});
    };
    if (kind == ParameterKind::Trigger) {
        std::vector<std::string> names;
        TypeIo<std::vector<std::string>>::Read(from, names, reader);
        for (const std::string& name : names) add(name, 0);
    } else if (!from.AsMap()) {
        reader.WrongKind(from, "{name: value at the start, ...}");
    } else {
        for (const auto& [name, value] : *from.AsMap()) {
            if (kind == ParameterKind::Bool ? !value.AsBool() : !value.IsNumber()) reader.WrongKind(value, "its value");
            add(name, value.AsBool() ? *value.AsBool() : value.Number());
        }
    }
}

/// Replaces clips of the base, or says what the slots that the layers will name hold.
void ReadClips(const Value& from, AnimatorGraph& to, Reader& reader) {
    if (!from.AsMap()) return reader.WrongKind(from, "{slot: clip, ...}");
    for (const auto& [slot, clip] : *from.AsMap()) {
        if (!to.base) {
            AddSlot(to, slot, clip, reader);
            continue;
        }
        const std::vector<std::string>& slots = to.Root().slots;
        const int index = FindName(slot, {slots.begin(), slots.end()}, "clip", clip, reader);
        if (index >= 0) TypeIo<Asset<AnimationClip>>::Read(clip, to.clips[index], reader);
    }
}

}  // namespace

void TypeIo<AnimatorGraph>::Read(const Value& from, AnimatorGraph& to, Reader& outer) {
    if (!from.AsMap()) return outer.WrongKind(from, "an animator");
    GraphReader reader(outer.File(), dynamic_cast<AssetReader&>(outer).assets, to);
    if (const Value* base = from.Find("base")) TypeIo<Asset<AnimatorGraph>>::Read(*base, to.base, reader);
    if (to.base) to.clips = to.base->clips;
    // What layers name comes before them, wherever it stands.
    constexpr std::string_view Kinds[] = {"floats", "ints", "bools", "triggers"};
    for (int i = 0; i < 4; ++i) {
        if (const Value* group = from.Find(Kinds[i])) ReadParameters(*group, static_cast<ParameterKind>(i), to, reader);
    }
    if (const Value* clips = from.Find("clips")) ReadClips(*clips, to, reader);
    for (const auto& [name, value] : *from.AsMap()) {
        if (name == "layers") {
            const Reader::Place place(reader, name);
            TypeIo<std::vector<AnimatorLayer>>::Read(value, to.layers, reader);
        } else if (name != "base" && name != "clips" && std::find(Kinds, Kinds + 4, name) == Kinds + 4) {
            reader.Mistake(value, "animators have no field \"" + name + "\"");
        }
    }
    if (!to.base && to.layers.empty()) reader.Mistake(from, "an animator needs layers");
    outer.TakeMistakes(reader);
}

}  // namespace engine
