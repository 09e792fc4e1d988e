#pragma once

#include <string>

namespace engine {

class Cards;
class Files;
class Window;
class World;

struct PlatformFolders {
    std::string saves;
    std::string packs;     ///< with a folder for each asset pack
    std::string pictures;  ///< the player's own
};

/// Gives a world the services of this machine: Device, SystemClock, Preferences, Http, Analytics, Metrics, AssetPacks,
/// RemoteConfig and Gallery. The game finds them by these names: `GetWorld().Get<Device>()`.
/// In simulated time, and without a window, device and clock are simulated as well.
void AddPlatform(World& world, const Files& files, const PlatformFolders& folders, Window* window);

/// Those that show something: ConsentForm, Adverts and Store. `cards` outlives the world.
void AddPlatformWithCards(World& world, Cards& cards);

}  // namespace engine
