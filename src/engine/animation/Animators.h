#pragma once

#include <vector>

#include "engine/objects/System.h"

namespace engine {

class Animator;

/// Runs the animators of a world, in the order in which they were enabled.
class Animators final : public System {
public:
    void Join(Animator& animator) { animators.push_back(&animator); }
    void Leave(Animator& animator);

    void Animate() override;
    void Pose() override;
    uint64_t Hash(uint64_t hash) const override;

private:
    void Run(void (Animator::*function)(), const char* name);

    std::vector<Animator*> animators;  // null where one has left
};

}  // namespace engine
