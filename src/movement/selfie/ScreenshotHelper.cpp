#include "movement/selfie/ScreenshotHelper.h"

#include <filesystem>

namespace Vontra::Zan::Mission::Actor::SelfieStickActor {

void ScreenshotHelper::CaptureScreenshot() {
    if (!CheckPermissions()) return;
    const std::string name = "screen_" + clock->Now().Format("yyyy-MM-dd_HH-mm-ss");
    photographer->TakePicture([this, name](const Picture& picture) {
        if (picture.IsEmpty()) return;  // nothing is drawn
        const bool isFree = !std::filesystem::exists(GetSavePath("vontra", name + ".png"));
        SaveToGallery(picture, "vontra", name + (isFree ? ".png" : "_{0}.png"));
    });
}

bool ScreenshotHelper::CheckPermissions() { return gallery->IsAllowed() || gallery->RequestPermission(); }

void ScreenshotHelper::SaveToGallery(const Picture& picture, const std::string& album, const std::string& fileName) {
    const std::string path = GetSavePath(album, fileName);
    picture.WritePng(path);
    gallery->Announce(path);
}

std::string ScreenshotHelper::GetSavePath(const std::string& album, const std::string& fileName) {
    const std::string path = gallery->AlbumFolder(album) + "/" + fileName;
    const size_t place = path.rfind("{0}");
    if (place == std::string::npos) return path;
    for (int number = 1;; ++number) {
        std::string numbered = path;
        numbered.replace(place, 3, std::to_string(number));
        if (!std::filesystem::exists(numbered)) return numbered;
    }
}

}  // namespace Vontra::Zan::Mission::Actor::SelfieStickActor
