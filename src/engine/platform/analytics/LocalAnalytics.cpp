/*
 * Turns each call into an event of its own kind for the file, which drops it while collecting is
 * off.
 */
#include "engine/platform/analytics/LocalAnalytics.h"

namespace engine {

void LocalAnalytics::CheckDependencies(Action<void(bool)> answer) {
    // The setting is read when the answer is given, not when it is asked for.
    answers.Add(settings.delay, [this, answer = std::move(answer)] { answer(!settings.unavailable); });
}

void LocalAnalytics::LogEvent(const std::string& name, const Value::Map& parameters) {
    file.Add("event", {{"name", name}, {"parameters", parameters}});
}

void LocalAnalytics::SetUserProperty(const std::string& name, const std::string& value) {
    file.Add("user property", {{"name", name}, {"value", value}});
}

void LocalAnalytics::SetUserId(const std::string& id) { file.Add("user", {{"id", id}}); }

}  // namespace engine
