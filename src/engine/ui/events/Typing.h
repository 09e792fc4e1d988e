#pragma once

#include <string>

#include "engine/input/Key.h"

namespace engine {

/// Gets what is typed while it has the focus.
class TypingHandler {
public:
    virtual void OnTyped(const std::string& text) = 0;
    virtual void OnTypingKey(Key key) = 0;
    virtual void OnTypingEnded() = 0;

protected:
    virtual ~TypingHandler() = default;
};

}  // namespace engine
