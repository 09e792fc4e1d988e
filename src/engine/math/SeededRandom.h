#pragma once

#include <array>

namespace engine {

/// Chance that a saved seed brings back: its numbers are the same in every version of the game.
class SeededRandom {
public:
    explicit SeededRandom(int seed);

    /// At least 0, and less than 1.
    double Share();
    /// `high`, which must not be less than `low`, never comes; an empty range gives `low`.
    int Range(int low, int high);

private:
    static constexpr int Largest = 2147483647;

    static int Difference(int a, int b);

    std::array<int, 56> state{};  // the first is never used
    int first = 0, second = 21;
};

}  // namespace engine
