#pragma once

#include <exception>

namespace engine {

class Component;

/// Logs what a callback threw, with the object's path. Called from a handler.
void LogFailure(const Component& component, const char* callback);

/// Runs a callback; its failure ends it, goes to the log, and nothing else stops. Answers whether it went well.
template <class Function>
bool Guard(const Component& component, const char* callback, Function function) {
    try {
        function();
        return true;
    } catch (...) {
        LogFailure(component, callback);
        return false;
    }
}

}  // namespace engine
