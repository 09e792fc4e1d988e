#pragma once

#include <algorithm>
#include <string_view>

#include "tests/engine/platform/TestFolder.h"

/// The game's data, but for some entries that a test replaces.
struct DataFolder : TestFolder {
    explicit DataFolder(std::initializer_list<std::string_view> without) {
        for (const auto& entry : std::filesystem::directory_iterator(GAME_DATA)) {
            const std::string name = entry.path().filename();
            if (std::find(without.begin(), without.end(), name) == without.end()) {
                std::filesystem::create_symlink(entry, *this / name);
            }
        }
        for (const std::string_view name : without) {
            if (name.find('.') == std::string_view::npos) std::filesystem::create_directory(*this / std::string(name));
        }
    }
};
