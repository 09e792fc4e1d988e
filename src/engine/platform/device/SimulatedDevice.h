/*
 * Answers questions about the machine from plain public fields, so a script or test changes a
 * field and the next call returns the new value. Calls that would act on a real machine only leave
 * a trace: addresses are collected in the order they were opened, and going to the background sets
 * a flag.
 */
#pragma once

#include <vector>

#include "engine/objects/System.h"
#include "engine/platform/device/Device.h"

namespace engine {

/// A device that is what it is told to be: the same in each run of a script, and anything in a test.
class SimulatedDevice final : public Device, public System {
public:
    SimulatedDevice(ApplicationInfo application, std::string dataFolder)
        : application(std::move(application)), dataFolder(std::move(dataFolder)) {}

    const ApplicationInfo& Application() const override { return application; }
    std::string Model() const override { return model; }
    std::string UniqueId() const override { return "0123456789abcdef0123456789abcdef"; }
    int Memory() const override { return memory; }
    std::string Language() const override { return language; }
    ScreenInfo Screen() const override { return screen; }
    std::string DataFolder() const override { return dataFolder; }
    int64_t FreeSpace() const override { return freeSpace; }
    bool IsNetworkReachable() const override { return networkReachable; }
    void OpenAddress(const std::string& address) override { openedAddresses.push_back(address); }
    // Nothing in this class sets the flag back, so whoever checks for it twice clears it in
    // between.
    void GoToBackground() override { inBackground = true; }

    ApplicationInfo application;
    std::string dataFolder;
    std::string model = "PC";
    int memory = 8192;  ///< MB
    std::string language = "en";
    // The shift needs a 64-bit operand, as shifting a 32-bit int by 34 is undefined.
    int64_t freeSpace = int64_t{1} << 34;
    ScreenInfo screen;
    bool networkReachable = true;

    std::vector<std::string> openedAddresses;
    bool inBackground = false;
};

}  // namespace engine
