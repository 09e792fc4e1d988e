#include "npc/pedestrians/PedestrianAnimations.h"

#include <algorithm>

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"

namespace Vontra::Zan::Mission::Pedestrian {

PedestrianAnimations::PedestrianAnimations(Animator& animator, Random& random,
                                           std::vector<const PedestrianAnimationSetInfo*> sets)
    : animator(animator), random(random), sets(std::move(sets)) {
    if (this->sets.size() == 1) Show(0);
}

void PedestrianAnimations::Process(double now) {
    if (sets.size() < 2 || now < nextChange) return;
    const bool isFirst = nextChange == 0;
    nextChange = now + random.Range(10.0f, 30.0f);
    const int others = static_cast<int>(sets.size()) - (isFirst ? 0 : 1);
    Show(static_cast<size_t>(random.Range(0, others)));
}

void PedestrianAnimations::Show(size_t place) {
    std::rotate(sets.begin() + static_cast<long>(place), sets.begin() + static_cast<long>(place) + 1, sets.end());
    AnimatorController& clips = animator.Controller();
    clips.SetClip(isFirstPair ? "Idle1" : "Idle2", sets.back()->idleClip);
    clips.SetClip(isFirstPair ? "Walk1" : "Walk2", sets.back()->walkClip);
    animator.SetTrigger("Switch");
    isFirstPair = !isFirstPair;
}

}  // namespace Vontra::Zan::Mission::Pedestrian
