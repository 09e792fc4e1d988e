#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Action.h"
#include "engine/data/Value.h"

namespace engine {

/// Values that can be changed for all players at once. Answers come later, on the main thread.
class RemoteConfig {
public:
    enum class FetchStatus { Pending, Success, Failure };

    virtual ~RemoteConfig() = default;
    /// What is read where the service has no value.
    virtual void SetDefaults(Value::Map defaults, Action<void()> done) = 0;
    virtual void Fetch(Action<void()> done) = 0;
    virtual FetchStatus LastFetch() const = 0;
    /// From then on reads see what was fetched.
    virtual void Activate(Action<void()> done) = 0;

    // Unknown keys read as an empty text; nothing comes for what is no such number or flag.
    virtual std::string GetText(const std::string& key) const = 0;
    virtual std::optional<int64_t> GetInt(const std::string& key) const = 0;
    virtual std::optional<bool> GetBool(const std::string& key) const = 0;
};

}  // namespace engine
