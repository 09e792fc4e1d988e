#pragma once

#include <string>

namespace engine {
class Preferences;
}

namespace Vontra::Zan::Global::Preferences {

/// The text of an entry that can't be read, and is about to be overwritten, stays under another name.
void KeepAside(engine::Preferences& preferences, const std::string& entry, const std::string& reason);
/// Whether that is such a name.
bool IsKeptAside(const std::string& entry);

}  // namespace Vontra::Zan::Global::Preferences
