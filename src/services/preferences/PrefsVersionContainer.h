#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Global::Preferences {

struct PrefChange {
    std::string FIELD(OldPrefName);
    std::string FIELD(NewPrefName);
};

/// New names for some texts of a saved list.
struct PrefStringArrayChange {
    std::string FIELD(ArrayPrefName);
    std::vector<PrefChange> FIELD(Changes);
};

/// What got another name from one version of the game to the next.
struct PrefsVersionContainer {
    std::vector<PrefChange> FIELD(Changes);
    std::vector<PrefStringArrayChange> FIELD(ArrayChanges);
};

}  // namespace Vontra::Zan::Global::Preferences
