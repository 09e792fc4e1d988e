/*
 * Turns the description of a mind into a BehaviourGraph, in which states refer to each other by
 * index and not by name. All names are collected first, then each state gets its actions and
 * transitions, and the start is looked up last. Mistakes go to the reader.
 */
#pragma once

#include "core/mind/BehaviourGraph.h"
#include "engine/data/Kinds.h"
#include "engine/data/Value.h"

namespace Vontra::Zan::Common {

/// One `{type: "RunAwayAction", direction: "Back"}`, or a list of them.
template <class Kind>
void ReadMindParts(const Value* from, std::vector<std::shared_ptr<const Kind>>& to, Reader& reader) {
    const auto add = [&](const Value& each) {
        // A part that ReadKind gives no object for is left out, so the lists hold no null.
        if (auto part = ReadKind<const Kind>(each, "part of a mind", reader)) to.push_back(std::move(part));
    };
    if (!from) return;
    if (!from->AsList()) return add(*from);
    for (const Value& each : *from->AsList()) add(each);
}

template <class Mind>
void ReadBehaviourGraph(const Value& from, BehaviourGraph<Mind>& to, Reader& reader) {
    using State = typename BehaviourGraph<Mind>::State;
    const auto find = [&](const Value* name) {
        // A transition may leave out "true" or "false": it then leads nowhere, without a mistake.
        if (!name) return State::None;
        for (size_t i = 0; i < to.states.size(); ++i) {
            if (name->AsText() && to.states[i].name == *name->AsText()) return static_cast<int>(i);
        }
        reader.Mistake(*name, "no state has that name");
        return State::None;
    };
    const Value* const states = from.Find("states");
    if (!states || !states->AsMap()) return reader.WrongKind(from, "a mind with \"states\"");
    for (const auto& [name, state] : *states->AsMap()) to.states.push_back({name, {}, {}});
    // Goes through the same map in the same order, so i finds the state just added, provided that
    // `to` came without states. As all names are known by now, a state may lead to a later one:
    // with Flee at 0 and Stand at 1, Flee's "Stand" becomes 1.
    for (size_t i = 0; const auto& [name, state] : *states->AsMap()) {
        State& read = to.states[i++];
        ReadMindParts(state.Find("actions"), read.Actions, reader);
        const Value* const transitions = state.Find("transitions");
        if (!transitions || !transitions->AsList()) continue;
        for (const Value& each : *transitions->AsList()) {
            auto& transition = read.Transitions.emplace_back();
            ReadMindParts(each.Find("if"), transition.Decisions, reader);
            transition.TrueState = find(each.Find("true"));
            transition.FalseState = find(each.Find("false"));
        }
    }
    to.StartState = find(from.Find("start"));
    // find is silent about a missing name, but a mind can't do without a start.
    if (to.StartState == State::None) reader.WrongKind(from, "a mind with a \"start\"");
}

}  // namespace Vontra::Zan::Common
