#pragma once

#include "engine/data/Describe.h"
#include "engine/objects/System.h"
#include "engine/platform/LateAnswers.h"
#include "engine/platform/remote/RemoteConfig.h"

namespace engine {

class Files;

struct RemoteConfigSettings {
    float FIELD(delay, 0.5f, "s", {0, 600});
    std::string FIELD(file, "remote.json5");  ///< in the data folders, read at each fetch
    std::string FIELD(secrets);               ///< another file; what stands there under "remote" joins the values
};

/// The values of a file in place of a server's.
class LocalRemoteConfig final : public RemoteConfig, public System {
public:
    LocalRemoteConfig(RemoteConfigSettings settings, const Files& files, const Time& time)
        : settings(std::move(settings)), files(files), answers(time) {}

    void SetDefaults(Value::Map newDefaults, Action<void()> done) override;
    void Fetch(Action<void()> done) override;
    FetchStatus LastFetch() const override { return status; }
    void Activate(Action<void()> done) override;

    std::string GetText(const std::string& key) const override;
    std::optional<int64_t> GetInt(const std::string& key) const override;
    std::optional<bool> GetBool(const std::string& key) const override;

    void Frame() override { answers.Give(); }

private:
    void Read();
    void AddSecrets();

    const RemoteConfigSettings settings;
    const Files& files;
    LateAnswers answers;
    FetchStatus status = FetchStatus::Pending;
    Value defaults, fetched, active;
};

}  // namespace engine
