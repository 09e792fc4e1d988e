#pragma once

#include <string>
#include <vector>

#include "engine/data/Value.h"

namespace engine {

/// Texts and whole numbers by name. These here are forgotten at the end; see SavedPreferences.
class Preferences {
public:
    virtual ~Preferences() = default;

    // What is missing, or of the other kind, reads as `missing`.
    std::string GetText(const std::string& name, const std::string& missing = {}) const;
    int GetInt(const std::string& name, int missing = 0) const;
    void SetText(const std::string& name, const std::string& text);
    void SetInt(const std::string& name, int number);
    void Remove(const std::string& name);
    std::vector<std::string> Names() const;  ///< in the order in which they were first set

    /// Has everything kept that was set so far: soon, and together.
    virtual void Flush() {}
    /// The same at once; the answer is whether it is on the disk.
    virtual bool Save() { return true; }
    /// Why the newest state isn't kept, and since when; empty while all is well. Each Flush tries again.
    virtual std::string Failure() const { return {}; }
    /// What the player has to know when he begins anew since nothing of what was saved can be read; empty otherwise.
    virtual std::string Loss() const { return {}; }

protected:
    Value entries;
    bool changed = false;  // since they were last handed to the disk
};

}  // namespace engine
