#pragma once

#include <exception>

namespace engine {

class Component;

/// Logs what a callback threw, with the object's path. Called from a handler.
void LogFailure(const Component& component, const char* callback);

/// Runs a callback; its failure ends it, goes to the log, and nothing else stops.
template <class Function>
void Guard(const Component& component, const char* callback, Function function) {
    try {
        function();
    } catch (...) {
        LogFailure(component, callback);
    }
}

}  // namespace engine
