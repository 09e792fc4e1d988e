#pragma once

#include <functional>

namespace engine {

/// Where the display ends, its library ends the program on the spot. `lastWork` comes before that; it must leave the
/// window alone. There is one at a time, made after the window.
class DisplayLoss {
public:
    explicit DisplayLoss(std::function<void()> lastWork);
    ~DisplayLoss();
    DisplayLoss(const DisplayLoss&) = delete;
};

}  // namespace engine
