#include "engine/platform/preferences/SavedPreferences.h"

#include <system_error>

#include "engine/base/Log.h"

namespace engine {

SavedPreferences::SavedPreferences(const std::string& folder) : file(folder + "/preferences.json5") {
    entries = file.Read();
}

SavedPreferences::~SavedPreferences() { Save(); }

void SavedPreferences::Flush() {
    writer.Poll();
    if (!changed) return;
    changed = false;
    const auto write = [this, snapshot = entries]() -> std::string {
        try {
            file.Write(snapshot);
            return {};
        } catch (const std::system_error& error) {
            return error.what();
        }
    };
    writer.Run(write, [this](const std::string& failure) {
        if (failure.empty()) return;
        LogError(failure);
        changed = true;  // the next flush tries again
    });
}

bool SavedPreferences::Save() {
    Flush();
    writer.Finish();
    writer.Poll();
    return !changed;
}

}  // namespace engine
