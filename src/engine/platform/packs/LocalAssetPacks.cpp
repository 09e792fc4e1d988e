/*
 * Plays the delivery of packs from local folders: Request notes the start time, and Frame updates
 * the shared pack in place until it is loaded or failed, then forgets the delivery.
 */
#include "engine/platform/packs/LocalAssetPacks.h"

#include <filesystem>

#include "engine/objects/Time.h"

namespace engine {

std::shared_ptr<const AssetPack> LocalAssetPacks::Request(const std::string& name) {
    auto pack = std::make_shared<AssetPack>();
    deliveries.push_back({pack, folder + "/" + name, time.UnscaledNow()});
    return pack;
}

void LocalAssetPacks::Frame() {
    std::erase_if(deliveries, [this](const Delivery& delivery) {
        const std::shared_ptr<AssetPack> pack = delivery.pack.lock();
        // Nobody holds the pack any more.
        if (!pack) return true;
        const double passed = time.UnscaledNow() - delivery.start;
        // After 0.05 s of 0.2 s the progress is 0.25. A load time of 0 never gets in here, so
        // nothing is divided by zero.
        if (passed < settings.loadTime) {
            pack->progress = static_cast<float>(passed / settings.loadTime);
            return false;
        }
        std::error_code ignored;
        if (settings.fails || !std::filesystem::is_directory(delivery.folder, ignored)) {
            pack->status = AssetPack::Status::Failed;
        } else {
            *pack = {AssetPack::Status::Loaded, 1, delivery.folder};
        }
        return true;
    });
}

}  // namespace engine
