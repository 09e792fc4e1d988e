/*
 * Describes the desktop machine to the rest of the engine. What is fixed for a run, such as the
 * settings, data folder and id, is held here, while screen, space and network are looked up when
 * asked for.
 */
#pragma once

#include "engine/objects/System.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/device/DeviceSettings.h"

namespace engine {

class Window;

class DesktopDevice final : public Device, public System {
public:
    DesktopDevice(DeviceSettings settings, std::string dataFolder, Window& window);

    const ApplicationInfo& Application() const override { return settings.application; }
    std::string Model() const override;
    std::string UniqueId() const override { return uniqueId; }
    int Memory() const override;
    std::string Language() const override;
    ScreenInfo Screen() const override;
    std::string DataFolder() const override { return dataFolder; }
    int64_t FreeSpace() const override;
    bool IsNetworkReachable() const override;

    void OpenAddress(const std::string& address) override;
    void GoToBackground() override;

    /// Where the user's desktop keeps what programs store for him.
    static std::string UsersDataFolder(const std::string& program);

private:
    const DeviceSettings settings;
    const std::string dataFolder;
    // Only referred to, so the window has to outlive this object.
    Window& window;
    // Has to stay below dataFolder: members are initialised in this order, and the id is read from
    // that folder.
    std::string uniqueId;
};

}  // namespace engine
