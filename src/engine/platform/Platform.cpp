/*
 * Fits a world out with the services of a desktop machine, each set up from its own part of one
 * settings asset. Device and clock are chosen first, as a real or a simulated pair, and the
 * services added after them are handed what they need from the world. Services that draw cards
 * come in a second call, which looks up the device that the first has added, so AddPlatform has to
 * run before AddPlatformWithCards.
 */
#include "engine/platform/Platform.h"

#include <cstdlib>
#include <ctime>

#include "engine/objects/World.h"
#include "engine/platform/PlatformSettings.h"
#include "engine/platform/analytics/LocalMetrics.h"
#include "engine/platform/device/DesktopClock.h"
#include "engine/platform/device/DesktopDevice.h"
#include "engine/platform/device/SimulatedClock.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/platform/http/CurlHttp.h"
#include "engine/platform/preferences/SavedPreferences.h"

namespace engine {

namespace {

const PlatformSettings& SettingsOf(World& world) { return *world.GetAssets().Get<PlatformSettings>("Desktop"); }

// Both are real or both are simulated, never a mixture: a window in simulated time still gets the
// simulated pair.
void AddDevice(World& world, const DeviceSettings& settings, const std::string& saves, Window* window) {
    if (window && !world.GetTime().IsSimulated()) {
        world.AddSystem<DesktopDevice>(settings, saves, *window);
        world.AddSystem<DesktopClock>();
        return;
    }
    world.AddSystem<SimulatedDevice>(settings.application, saves).networkReachable = !settings.offline;
    // Joined without the check, an empty folder would give "/clock.json5", a file in the root of
    // the disk.
    world.AddSystem<SimulatedClock>(world.GetTime(), saves.empty() ? "" : saves + "/clock.json5");
    // This holds for the whole process, not just for this world; tzset makes the C library take up
    // the new zone.
    setenv("TZ", "UTC0", 1);  // local times are the same everywhere
    tzset();
}

}  // namespace

void AddPlatform(World& world, const Files& files, const PlatformFolders& folders, Window* window) {
    const PlatformSettings& settings = SettingsOf(world);
    const Time& time = world.GetTime();
    // Has to precede the two lookups below, which find what it adds.
    AddDevice(world, settings.device, folders.saves, window);
    const auto& device = world.Get<Device>();
    const auto& clock = world.Get<SystemClock>();
    world.AddSystem<SavedPreferences>(folders.saves);
    world.AddSystem<CurlHttp>();
    world.AddSystem<LocalAnalytics>(settings.analytics, folders.saves, clock, time);
    world.AddSystem<LocalMetrics>(settings.analytics, folders.saves, clock, time);
    world.AddSystem<LocalAssetPacks>(settings.assetPacks, folders.packs, time);
    world.AddSystem<LocalRemoteConfig>(settings.remoteConfig, files, time);
    world.AddSystem<FolderGallery>(settings.gallery, folders.pictures);
}

void AddPlatformWithCards(World& world, Cards& cards) {
    const PlatformSettings& settings = SettingsOf(world);
    const Time& time = world.GetTime();
    const auto& device = world.Get<Device>();
    world.AddSystem<LocalConsentForm>(settings.consent, device, cards, time);
    world.AddSystem<PlaceholderAdverts>(settings.adverts, device, cards, time);
    world.AddSystem<TestStore>(settings.store, device, cards, time);
}

}  // namespace engine
