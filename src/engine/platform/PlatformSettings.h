/*
 * Gathers the settings of all desktop services in one asset, from which AddPlatform and
 * AddPlatformWithCards hand each service its part.
 */
#pragma once

#include "engine/platform/adverts/PlaceholderAdverts.h"
#include "engine/platform/analytics/LocalAnalytics.h"
#include "engine/platform/consent/LocalConsentForm.h"
#include "engine/platform/device/DeviceSettings.h"
#include "engine/platform/gallery/FolderGallery.h"
#include "engine/platform/packs/LocalAssetPacks.h"
#include "engine/platform/remote/LocalRemoteConfig.h"
#include "engine/platform/store/TestStore.h"

namespace engine {

/// data/services/Desktop.json5
struct PlatformSettings {
    static constexpr const char* Folder = "services";

    // The simulated device takes only the application and whether it is offline from these; the
    // real one gets them whole.
    DeviceSettings FIELD(device);
    ConsentSettings FIELD(consent);
    AssetPackSettings FIELD(assetPacks);
    AnalyticsSettings FIELD(analytics);
    // The service keeps a copy, so what a script changes there doesn't alter this asset.
    AdvertSettings FIELD(adverts);
    StoreSettings FIELD(store);
    RemoteConfigSettings FIELD(remoteConfig);
    GallerySettings FIELD(gallery);
};

}  // namespace engine
