#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Signal.h"
#include "engine/math/Rect.h"
#include "engine/platform/device/ApplicationInfo.h"

namespace engine {

struct ScreenInfo {
    int width = 1280, height = 720;  ///< px
    float density = 1;               ///< px in a density-independent unit
    Rect safeArea{0, 0, 1280, 720};  ///< px, from the lower left corner: what no notch or rounded corner hides
};

/// The machine that the game runs on, and the program as others there know it.
class Device {
public:
    virtual ~Device() = default;

    virtual const ApplicationInfo& Application() const = 0;
    virtual std::string Model() const = 0;
    virtual std::string UniqueId() const = 0;  ///< random, made once for each installation
    virtual int Memory() const = 0;            ///< MB
    virtual std::string Language() const = 0;  ///< that the user has set for all programs, as "de"; empty: none
    virtual ScreenInfo Screen() const = 0;
    virtual std::string DataFolder() const = 0;   ///< for what has to outlive the program
    virtual int64_t FreeSpace() const = 0;        ///< bytes left for the data folder
    virtual bool IsNetworkReachable() const = 0;  ///< quick enough for each frame

    /// Shows a web page or begins a mail, outside the game. An empty address is only logged.
    virtual void OpenAddress(const std::string& address) = 0;
    virtual void GoToBackground() = 0;
    /// The player turned to another program, and came back. In between the game stands still.
    Signal<> leftSignal, returnedSignal;
    /// He leaves the game, for a while or for good, and may not come back: all that should last has to be saved now.
    Signal<> savingSignal;

    bool isForDevelopers = false;  ///< whoever builds the game has started it, and wants its shortcuts

    /// Has the program end after this frame. `reason`: what the player has to know about it.
    void Quit(int code = 0, const std::string& reason = {}) {
        quitting = true;
        exitCode = code;
        quitReason = reason;
    }
    bool IsQuitting() const { return quitting; }
    int ExitCode() const { return exitCode; }  ///< 0: all went well
    const std::string& QuitReason() const { return quitReason; }

private:
    bool quitting = false;
    int exitCode = 0;
    std::string quitReason;
};

}  // namespace engine
