#pragma once

#include "engine/data/Describe.h"
#include "engine/objects/System.h"
#include "engine/platform/gallery/Gallery.h"

namespace engine {

struct GallerySettings {
    bool FIELD(allowed, true);  ///< what the player answers when he is asked
};

/// Albums are folders among the user's pictures.
class FolderGallery final : public Gallery, public System {
public:
    FolderGallery(const GallerySettings& settings, std::string folder)
        : settings(settings), folder(std::move(folder)) {}

    bool IsAllowed() const override { return settings.allowed; }
    bool RequestPermission() override { return settings.allowed; }
    std::string AlbumFolder(const std::string& album) override;
    void Announce(const std::string& file) override;

    /// Where the user's desktop keeps pictures.
    static std::string UsersPicturesFolder();

private:
    const GallerySettings settings;
    const std::string folder;
};

}  // namespace engine
