#pragma once

#include <vector>

#include "engine/base/Action.h"

namespace engine {

class Time;

/// What a stand-in for an outside service answers: later, as the real one would, never within the request.
class LateAnswers {
public:
    explicit LateAnswers(const Time& time) : time(time) {}

    void Add(float seconds, Action<void()> answer);
    /// Those that are due, in the order of their time. One that fails is logged, and the others go on. Once a frame.
    void Give();

private:
    struct Answer {
        double due;  // s, unscaled
        Action<void()> give;
    };

    const Time& time;
    std::vector<Answer> answers;  // by time
};

}  // namespace engine
