#pragma once

namespace engine {

/// The next value on the way that ends at the goal after `timeLeft` seconds, at rest, without a jerk. `speed` is kept
/// by the caller. For numbers and vectors.
template <class T>
T Arrive(T value, T goal, T& speed, float timeLeft, float delta) {
    if (delta >= timeLeft) {
        speed = T();
        return goal;
    }
    // A cubic curve, so that it makes no difference whether the way is planned once or anew in each frame.
    const float u = delta / timeLeft;
    const T rest = value - goal, momentum = speed * timeLeft;
    speed = (rest * (6 * u * (u - 1)) + momentum * ((1 - u) * (1 - 3 * u))) * (1 / timeLeft);
    return goal + rest * (1 + u * u * (2 * u - 3)) + momentum * (u * (1 - u) * (1 - u));
}

}  // namespace engine
