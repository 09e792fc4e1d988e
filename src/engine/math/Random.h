#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Vec3.h"

namespace engine {

/// Chance. One seed gives one sequence on every machine.
class Random {
public:
    explicit Random(uint64_t seed = 1) { Seed(seed); }
    virtual ~Random() = default;

    void Seed(uint64_t seed);
    /// Both ends can come.
    float Range(float low, float high);
    /// `high` never comes; an empty range gives `low`.
    int Range(int low, int high);
    float Share() { return Range(0.0f, 1.0f); }
    /// One of them, or `otherwise` when there is none.
    template <class T>
    T Pick(const std::vector<T>& from, const T& otherwise) {
        return from.empty() ? otherwise : from[Range(0, static_cast<int>(from.size()))];
    }
    Vec2 InCircle();   ///< within 1 of the origin
    Vec3 InSphere();   ///< within 1 of the origin
    Vec3 Direction();  ///< of length 1

protected:
    /// All else is made from this; a test can answer here as it likes.
    virtual uint32_t Next();

private:
    uint64_t state = 0;
};

}  // namespace engine
