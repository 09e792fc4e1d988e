#pragma once

#include <cstdint>

namespace engine {

class Object;

/// A part of the engine that works once a frame or once a physics step, such as physics, animation or drawing.
/// A world runs its systems in the order in which they were added.
class System {
public:
    virtual ~System() = default;

    // Within each physics step, after the components' own step callbacks:
    virtual void Animate() {}   ///< animators that move bodies
    virtual void Solve() {}     ///< moves bodies
    virtual void Deliver() {}   ///< tells components what touched what

    virtual void Frame() {}       ///< before the components' frame callbacks: input, clocks
    virtual void Pose() {}        ///< after frame callbacks and waits: the other animators
    virtual void Draw() {}        ///< after all after-frame callbacks

    /// For each copy of a template before it comes to life, and for each root of a scene after that. What it throws ends
    /// the copy and reaches who wanted it.
    virtual void Complete(Object&) {}

    /// A single load has destroyed all objects but the permanent ones; the new scene's come next.
    virtual void WorldEmptied() {}

    /// Mixes in what makes two runs differ, so that runs can be compared.
    virtual uint64_t Hash(uint64_t hash) const { return hash; }
};

}  // namespace engine
