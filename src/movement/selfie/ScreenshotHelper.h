#pragma once

#include <string>

#include "core/Names.h"
#include "core/container/Inject.h"
#include "engine/platform/device/SystemClock.h"
#include "engine/platform/gallery/Gallery.h"
#include "engine/window/Photographer.h"

namespace Vontra::Zan::Mission::Actor::SelfieStickActor {

/// Saves pictures of the whole screen among those of the player, if he allows it.
class ScreenshotHelper {
public:
    /// Of the frame that is being made.
    void CaptureScreenshot();

private:
    bool CheckPermissions();
    void SaveToGallery(const Picture& picture, const std::string& album, const std::string& fileName);
    /// A "{0}" in the name becomes the first number that is free.
    std::string GetSavePath(const std::string& album, const std::string& fileName);

    Inject<Gallery> gallery;
    Inject<Photographer> photographer;
    Inject<SystemClock> clock;
};

}  // namespace Vontra::Zan::Mission::Actor::SelfieStickActor
