#pragma once

#include <vector>

#include "npc/pedestrians/PedestrianAnimationSetInfo.h"

namespace engine {
class Animator;
class Random;
}  // namespace engine

namespace Vontra::Zan::Mission::Pedestrian {

/// Exchanges the ways to stand and walk from time to time, where someone has several.
class PedestrianAnimations {
public:
    PedestrianAnimations(Animator& animator, Random& random, std::vector<const PedestrianAnimationSetInfo*> sets);
    void Process(double now);

private:
    void Show(size_t place);

    Animator& animator;
    Random& random;
    std::vector<const PedestrianAnimationSetInfo*> sets;  // the one that shows comes last
    bool isFirstPair = false;                             // that is filled next: the other one shows
    double nextChange = 0;                                // s
};

}  // namespace Vontra::Zan::Mission::Pedestrian
