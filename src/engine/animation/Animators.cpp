/*
 * Keeps a world's animators in the order they joined and runs a step or frame function on each,
 * while the list may change under way.
 */
#include "engine/animation/Animators.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/objects/Guard.h"

namespace engine {

// Leaves a gap instead of erasing, so that a loop in Run() keeps its place.
void Animators::Leave(Animator& animator) { std::replace(animators.begin(), animators.end(), &animator, {}); }

void Animators::Animate() { Run(&Animator::RunStep, "RunStep"); }

void Animators::Pose() { Run(&Animator::RunFrame, "RunFrame"); }

void Animators::Run(void (Animator::*function)(), const char* name) {
    std::erase(animators, nullptr);
    // By index, since an added animator may move the array; it still gets its turn in this run.
    for (size_t i = 0; i < animators.size(); ++i) {  // what they call may add and remove some
        if (Animator* const animator = animators[i]) Guard(*animator, name, [&] { (animator->*function)(); });
    }
}

uint64_t Animators::Hash(uint64_t hash) const {
    for (const Animator* animator : animators) {
        if (animator) hash = animator->Hash(hash);
    }
    return hash;
}

}  // namespace engine
