#pragma once

#include <string>

namespace engine {

/// The pictures that the player keeps outside the game.
class Gallery {
public:
    virtual ~Gallery() = default;
    virtual bool IsAllowed() const = 0;
    /// Asks the player and waits for his answer.
    virtual bool RequestPermission() = 0;
    /// Where pictures of an album belong; the folder exists.
    virtual std::string AlbumFolder(const std::string& album) = 0;
    /// Has the gallery show a file that was saved there.
    virtual void Announce(const std::string& file) = 0;
};

}  // namespace engine
