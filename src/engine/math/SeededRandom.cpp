/*
 * Draws repeatable numbers from a table of 55, each the difference of two places and written back
 * over the first. The constructor fills and stirs the table, and Share and Range take one draw
 * each. Any change to the constants or the order of steps changes what a seed gives.
 */
#include "engine/math/SeededRandom.h"

#include <cstdint>
#include <cstdlib>

namespace engine {

SeededRandom::SeededRandom(int seed) {  // Knuth's subtractive generator
    // The smallest int has no positive counterpart, so abs can't take it.
    const int start = 161803398 - (seed < -Largest ? Largest : std::abs(seed));
    state[55] = start;
    int previous = start, next = 1;
    for (int i = 1; i < 55; ++i) {
        // 21 and 55 have no common factor, so places 1 to 54 are each filled once.
        int& place = state[21 * i % 55];
        place = next;
        next = Difference(previous, next);
        previous = place;
    }
    for (int round = 0; round < 4; ++round) {
        for (int i = 1; i <= 55; ++i) state[i] = Difference(state[i], state[1 + (i + 30) % 55]);
    }
}

int SeededRandom::Difference(int a, int b) {
    const int difference = static_cast<int>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));  // may wrap
    return difference < 0 ? difference + Largest : difference;
}

double SeededRandom::Share() {
    // Both cursors run from 1 to 55 and round again, skipping place 0.
    first = first % 55 + 1;
    second = second % 55 + 1;
    const int number = Difference(state[first], state[second]);
    // Largest itself would make the share 1.
    state[first] = number == Largest ? Largest - 1 : number;
    return state[first] * (1.0 / Largest);
}

int SeededRandom::Range(int low, int high) {
    // The width is taken in double, as it may not fit an int.
    return static_cast<int>(low + static_cast<int64_t>(Share() * (static_cast<double>(high) - low)));
}

}  // namespace engine
