#pragma once

#include <ctime>

#include "engine/objects/System.h"
#include "engine/platform/files/SafeFile.h"
#include "engine/platform/preferences/Preferences.h"
#include "engine/platform/threads/Worker.h"

namespace engine {

/// Preferences that outlive the program, in one file that a thread of their own writes.
class SavedPreferences final : public Preferences, public System {
public:
    explicit SavedPreferences(const std::string& folder);
    ~SavedPreferences() override;

    void Flush() override;
    bool Save() override;
    std::string Failure() const override { return failure; }
    std::string Loss() const override { return loss; }

private:
    void WriteEnded(const std::string& newFailure);

    const SafeFile file;
    std::time_t savedAt = std::time(nullptr);  // the last time that all was well
    std::string failure, loss;
    Worker writer;
};

}  // namespace engine
