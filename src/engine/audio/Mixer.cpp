/*
 * Turns decibels into one volume factor per group of sounds. Each level keeps what was set by
 * parameter apart from what snapshots set, so that a transition leaves the parameters alone.
 * TransitionTo only sets targets, unless its time is zero; Advance must then be called with the
 * time that passed to reach them.
 */
#include "engine/audio/Mixer.h"

#include <cmath>
#include <stdexcept>

#include "engine/math/Scalar.h"

namespace engine {

namespace {

template <class T>
size_t IndexOf(const std::vector<T>& items, std::string_view name) {
    size_t index = 0;
    while (index < items.size() && items[index].name != name) ++index;
    return index;
}

}  // namespace

// The count of levels comes from settings, which must therefore stay declared before them.
Mixer::Mixer(MixerSettings given) : settings(std::move(given)), levels(settings.groups.size() + 1) {
    if (!settings.snapshots.empty()) TransitionTo(settings.snapshots[0].name, 0);
}

Mixer::Level& Mixer::LevelOf(std::string_view parameter) {
    if (parameter == settings.masterParameter) return levels.back();
    for (size_t i = 0; i < settings.groups.size(); ++i) {
        if (settings.groups[i].parameter == parameter) return levels[i];
    }
    throw std::invalid_argument("the mixer has no parameter \"" + std::string(parameter) + "\"");
}

void Mixer::SetParameter(std::string_view name, float decibels) { LevelOf(name).parameter = decibels; }

float Mixer::Parameter(std::string_view name) const { return const_cast<Mixer*>(this)->LevelOf(name).parameter; }

void Mixer::TransitionTo(std::string_view snapshot, float seconds) {
    const size_t index = IndexOf(settings.snapshots, snapshot);
    if (index == settings.snapshots.size()) {
        throw std::invalid_argument("the mixer has no snapshot \"" + std::string(snapshot) + "\"");
    }
    for (Level& level : levels) level.target = 0;
    for (const MixerLevel& level : settings.snapshots[index].levels) {
        // A name that is no group gives the index behind the groups, which is the master's level.
        levels[IndexOf(settings.groups, level.group)].target = level.volume;
    }
    transitionLeft = seconds;
    if (seconds <= 0) Advance(0);
}

void Mixer::Advance(float seconds) {
    // A share of what is left, so the way is even: with 2 s left, 0.5 s takes 1/4, and the next
    // 0.5 s takes 1/3 of the rest.
    const float share = transitionLeft > seconds ? seconds / transitionLeft : 1;
    for (Level& level : levels) level.now = Lerp(level.now, level.target, share);
    transitionLeft -= seconds;
}

bool Mixer::HasGroup(std::string_view name) const { return IndexOf(settings.groups, name) < settings.groups.size(); }

float Mixer::VolumeOf(std::string_view group) const {
    const auto factor = [](const Level& level) {
        // Either one at -80 dB silences, however loud the other is; else -6 and -14 dB add up to
        // -20 dB, a factor of 0.1.
        const float lower = Min(level.parameter, level.now);
        return lower > Silence ? std::pow(10.0f, (level.parameter + level.now) / 20) : 0;
    };
    const size_t index = IndexOf(settings.groups, group);
    return factor(levels.back()) * (index < settings.groups.size() ? factor(levels[index]) : 1);
}

}  // namespace engine
