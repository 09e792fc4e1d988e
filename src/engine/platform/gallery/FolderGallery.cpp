/*
 * Keeps albums as folders below one base folder and finds out where the desktop keeps pictures,
 * with a folder in the user's home as the fallback.
 */
#include "engine/platform/gallery/FolderGallery.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"

namespace engine {

std::string FolderGallery::AlbumFolder(const std::string& album) {
    const std::string path = folder + "/" + album;
    std::error_code failed;
    std::filesystem::create_directories(path, failed);
    // The path is returned all the same, so saving there is what fails next.
    if (failed) LogError(path + " can't be made: " + failed.message());
    return path;
}

/// He looks for it, so it is told even where infos are hidden.
void FolderGallery::Announce(const std::string& file) {
    std::fprintf(stderr, "a picture was saved: %s\n", file.c_str());
}

std::string FolderGallery::UsersPicturesFolder() {
    const std::string home = std::getenv("HOME") ? std::getenv("HOME") : ".";
    // An empty or relative value doesn't count, and ".config" in the home folder is used.
    const char* config = std::getenv("XDG_CONFIG_HOME");
    std::ifstream file((config && *config == '/' ? config : home + "/.config") + "/user-dirs.dirs");
    const std::string key = "XDG_PICTURES_DIR=\"";
    for (std::string line; std::getline(file, line);) {  // XDG_PICTURES_DIR="$HOME/Bilder"
        if (!line.starts_with(key) || line.back() != '"') continue;
        // The line in the example has 31 characters. Without the 18 of the key and the closing
        // quote, 12 are left: $HOME/Bilder.
        const std::string value = line.substr(key.size(), line.size() - key.size() - 1);
        return value.starts_with("$HOME") ? home + value.substr(5) : value;
    }
    return home + "/Pictures";
}

}  // namespace engine
