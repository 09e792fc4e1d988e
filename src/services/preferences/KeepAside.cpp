/*
 * Copies the text of an entry to the first free numbered name beside it and logs that, leaving the
 * entry itself untouched.
 */
#include "services/preferences/KeepAside.h"

#include "core/Names.h"
#include "engine/base/Log.h"
#include "engine/platform/preferences/Preferences.h"

namespace Vontra::Zan::Global::Preferences {

static constexpr const char* Unreadable = ".unreadable-";

void KeepAside(engine::Preferences& preferences, const std::string& entry, const std::string& reason) {
    const std::string text = preferences.GetText(entry);
    for (int number = 1;; ++number) {
        const std::string aside = entry + Unreadable + std::to_string(number);
        const std::string other = preferences.GetText(aside);
        // The same text is kept once, however often it fails to be read. With another text under
        // .unreadable-1, this one goes to .unreadable-2.
        if (other == text) return;
        if (!other.empty()) continue;
        preferences.SetText(aside, text);
        return LogError("the saved value " + entry + " can't be read and is kept as " + aside + ": " + reason);
    }
}

bool IsKeptAside(const std::string& entry) { return entry.find(Unreadable) != std::string::npos; }

}  // namespace Vontra::Zan::Global::Preferences
