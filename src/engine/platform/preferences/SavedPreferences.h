#pragma once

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

private:
    const SafeFile file;
    Worker writer;
};

}  // namespace engine
