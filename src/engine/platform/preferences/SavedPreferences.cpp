/*
 * Loads the entries once at the start and later writes snapshots of them on the worker's thread.
 * Flush queues a write, and its result reaches WriteEnded in a later Poll, on the main thread, so
 * `failure` needs no lock. Save takes the same path to its end.
 */
#include "engine/platform/preferences/SavedPreferences.h"

#include <system_error>

#include "engine/base/Log.h"

namespace engine {

SavedPreferences::SavedPreferences(const std::string& folder) : file(folder + "/preferences.json5") {
    std::vector<std::string> damaged;
    entries = file.Read(&damaged);
    // No map and nothing damaged is a start without saved entries, which is no loss.
    if (entries.AsMap() || damaged.empty()) return;
    loss = "Your saved game is damaged and can't be read, so the game begins anew. The damaged files are kept:\n";
    for (const std::string& each : damaged) loss += "\n" + each;
}

// Must come before `writer` is destroyed, since that drops jobs that still wait.
SavedPreferences::~SavedPreferences() { Save(); }

void SavedPreferences::Flush() {
    writer.Poll();
    // The failed write has already cleared `changed`, so only `failure` makes the next Flush try
    // again.
    if (!changed && failure.empty()) return;
    changed = false;
    // The job gets its own snapshot, because the game may change `entries` while the file is
    // written.
    const auto write = [this, snapshot = entries]() -> std::string {
        try {
            file.Write(snapshot);
            return {};
        } catch (const std::system_error& error) {
            return error.what();
        }
    };
    writer.Run(write, [this](const std::string& newFailure) { WriteEnded(newFailure); });
}

void SavedPreferences::WriteEnded(const std::string& newFailure) {
    const bool failedBefore = !failure.empty();
    if (newFailure.empty()) {
        if (failedBefore) LogInfo("saving works again");
        savedAt = std::time(nullptr);
        failure.clear();
    } else if (!failedBefore) {  // said once, tried again and again
        char time[8];
        std::strftime(time, sizeof time, "%H:%M", std::localtime(&savedAt));
        failure = newFailure + ". Nothing since " + time + " is saved.";
        LogError(failure);
    }
}

bool SavedPreferences::Save() {
    Flush();
    // Waits for the write; only the Poll after it brings the result into `failure`, which the
    // answer depends on.
    writer.Finish();
    writer.Poll();
    return failure.empty();
}

}  // namespace engine
