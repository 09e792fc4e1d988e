#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/data/Value.h"

namespace engine {

/// Counts what players do. Answers come later, on the main thread.
class Analytics {
public:
    virtual ~Analytics() = default;
    /// Whether everything that the service needs is there.
    virtual void CheckDependencies(Action<void(bool available)> answer) = 0;
    virtual void SetCollecting(bool value) = 0;
    /// Parameters are texts, whole numbers or numbers.
    virtual void LogEvent(const std::string& name, const Value::Map& parameters = {}) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
    virtual void SetUserId(const std::string& id) = 0;
};

}  // namespace engine
