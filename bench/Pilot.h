#pragma once

#include "engine/math/Random.h"

/// What a hand and an eye are capable of.
struct Pilot {
    float late;        // s, after which he sees something
    float calm[2];     // s, for which he leaves his keys as they are
    float misjudges;   // share of a distance
    float looksAhead;  // s
    float tap;         // s, near the goal
    float wrongKey;    // share of all
};

inline Pilot Beginner(engine::Random& chance) {
    return {chance.Range(0.3f, 0.45f), {0.15f, 0.6f}, 0.3f, chance.Range(0.25f, 1.0f), 0.16f, 0.04f};
}
inline Pilot Expert(engine::Random&) { return {0.18f, {0.08f, 0.08f}, 0.05f, 0.9f, 0.08f, 0}; }
