#include "npc/mind/NPCBehaviourGraph.h"

#include "engine/data/Value.h"

namespace engine {

using namespace Vontra::Zan::Mission::NPC::NPCBehaviour;

namespace {

/// `{type: "RunAwayAction", direction: "Back"}`
template <class Kind>
std::unique_ptr<const Kind> ReadPart(const Value& from, Reader& reader) {
    const Value* const name = from.Find("type");
    const Class* const type = name && name->AsText() ? Class::Find(*name->AsText()) : nullptr;
    std::unique_ptr<Described> created(type && !type->IsAbstract() ? type->Create() : nullptr);
    auto* const part = dynamic_cast<Kind*>(created.get());
    if (!part) {
        reader.Mistake(from, "this wants the \"type\" of something that a person does or decides");
        return nullptr;
    }
    const Reader::Place place(reader, type->Name());
    void* const whole = dynamic_cast<void*>(part);
    for (const auto& [field, value] : *from.AsMap()) {
        if (field != "type") type->GetDescription().ReadField(field, value, whole, reader);
    }
    created.release();
    return std::unique_ptr<const Kind>(part);
}

template <class Kind>
void ReadParts(const Value* from, std::vector<std::unique_ptr<const Kind>>& to, Reader& reader) {
    if (!from || !from->AsList()) return;
    for (const Value& each : *from->AsList()) {
        if (auto part = ReadPart<Kind>(each, reader)) to.push_back(std::move(part));
    }
}

int FindState(const NPCBehaviourGraph& graph, const Value* name, Reader& reader) {
    if (!name) return NPCBehaviourState::None;
    for (size_t i = 0; i < graph.states.size(); ++i) {
        if (name->AsText() && graph.states[i].name == *name->AsText()) return static_cast<int>(i);
    }
    reader.Mistake(*name, "no state has that name");
    return NPCBehaviourState::None;
}

}  // namespace

void TypeIo<NPCBehaviourGraph>::Read(const Value& from, NPCBehaviourGraph& to, Reader& reader) {
    const Value* const states = from.Find("states");
    if (!states || !states->AsMap()) return reader.WrongKind(from, "a mind with \"states\"");
    for (const auto& [name, state] : *states->AsMap()) to.states.push_back({name, {}, {}});
    for (size_t i = 0; const auto& [name, state] : *states->AsMap()) {
        NPCBehaviourState& read = to.states[i++];
        ReadParts(state.Find("actions"), read.Actions, reader);
        const Value* const transitions = state.Find("transitions");
        if (!transitions || !transitions->AsList()) continue;
        for (const Value& each : *transitions->AsList()) {
            NPCBehaviourState::Transition& transition = read.Transitions.emplace_back();
            ReadParts(each.Find("if"), transition.Decisions, reader);
            transition.TrueState = FindState(to, each.Find("true"), reader);
            transition.FalseState = FindState(to, each.Find("false"), reader);
        }
    }
    to.StartState = FindState(to, from.Find("start"), reader);
    if (to.StartState == NPCBehaviourState::None) reader.WrongKind(from, "a mind with a \"start\"");
}

}  // namespace engine
