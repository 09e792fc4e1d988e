/*
 * Plays a remote configuration from a local file. Values pass through three stores: Fetch fills
 * `fetched`, Activate copies that to `active`, and reads look in `active` first and then in
 * `defaults`. The callbacks wait in `answers` until a Frame gives them.
 */
#include "engine/platform/remote/LocalRemoteConfig.h"

#include <charconv>

#include "engine/base/Log.h"
#include "engine/data/Files.h"

namespace engine {

void LocalRemoteConfig::SetDefaults(Value::Map newDefaults, Action<void()> done) {
    defaults = std::move(newDefaults);
    answers.Add(0, std::move(done));
}

void LocalRemoteConfig::Fetch(Action<void()> done) {
    // The file is read when the delay is over, not at the request; until then LastFetch tells of
    // the fetch before.
    answers.Add(settings.delay, [this, done = std::move(done)] {
        Read();
        done();
    });
}

void LocalRemoteConfig::Read() {
    // Set first, so that an exception leaves it standing. `fetched` then keeps the values of the
    // last file that could be read.
    status = FetchStatus::Failure;
    try {
        fetched = files.Read(settings.file);
        if (!settings.secrets.empty()) AddSecrets();
        status = FetchStatus::Success;
    } catch (const DataError& error) {
        LogWarning(error.what());
    }
}

void LocalRemoteConfig::AddSecrets() {
    // Errors end here, so a fetch without its secrets still succeeds with the values of the main
    // file.
    try {
        const Value all = files.Read(settings.secrets);
        const Value* const joining = all.Find("remote");
        if (!joining || !joining->AsMap()) return;
        // A secret replaces a fetched value of the same name.
        for (const Value::Member& member : *joining->AsMap()) fetched.Set(member.name, member.value);
    } catch (const DataError&) {  // its message may quote what stands there
        LogWarning(settings.secrets + " is missing, or can't be read");
    }
}

void LocalRemoteConfig::Activate(Action<void()> done) {
    active = fetched;
    answers.Add(0, std::move(done));
}

std::string LocalRemoteConfig::GetText(const std::string& key) const {
    const Value* value = active.Find(key);
    if (!value) value = defaults.Find(key);
    if (!value) return "";
    // Other kinds are written out as text, because GetInt and GetBool parse what this returns.
    return value->AsText() ? *value->AsText() : value->Write();
}

std::optional<int64_t> LocalRemoteConfig::GetInt(const std::string& key) const {
    const std::string text = GetText(key);
    int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be the number: "12" gives 12, while "12a" and an empty text give
    // nothing.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<bool> LocalRemoteConfig::GetBool(const std::string& key) const {
    const std::string text = GetText(key);
    if (text == "true" || text == "1") return true;
    // An unknown key reads as empty and so as false, but a text like "yes" gives nothing.
    if (text == "false" || text == "0" || text.empty()) return false;
    return {};
}

}  // namespace engine
