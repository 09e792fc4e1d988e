#pragma once

#include "tests/engine/platform/TestFolder.h"

/// The saves of someone who has accepted the privacy policy, chosen who he is and finished the first quest.
class NewcomerFolder : public TestFolder {
public:
    NewcomerFolder() {
        std::filesystem::copy_file(GAME_DATA "/../tests/newcomer.json5", *this / "preferences.json5");
    }
};
