/*
 * Answers questions about a Linux desktop from system files, environment variables, SDL and the
 * game's window. Most answers are looked up at each call, but the installation's id is read or
 * made once, in the constructor. Where a lookup fails there is a plain substitute, such as "PC"
 * for the model or 0 for the free space, so callers needn't handle errors.
 */
#include "engine/platform/device/DesktopDevice.h"

#include <SDL.h>
#include <netinet/in.h>
#include <pwd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <random>
#include <system_error>

#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/platform/files/SafeFile.h"
#include "engine/window/Window.h"

namespace engine {

namespace {

std::string MakeUniqueId() {
    std::random_device random;
    // Four numbers of eight hexadecimal digits and the terminating zero.
    char text[33];
    std::snprintf(text, sizeof text, "%08x%08x%08x%08x", random(), random(), random(), random());
    return text;
}

std::string KeptUniqueId(const std::string& folder) {
    const SafeFile file(folder + "/installation.json5");
    Value values = file.Read();
    const Value* kept = values.Find("id");
    if (kept && kept->AsText()) return *kept->AsText();
    const std::string id = MakeUniqueId();
    values.Set("id", id);
    try {
        file.Write(values);
    } catch (const std::system_error& error) {
        // If the file can't be written, the new id still serves for this run, but the next start
        // won't find it.
        LogError(error.what());
    }
    return id;
}

/// Whether packets to that address would find a way out. Nothing is sent.
bool HasRoute(const sockaddr* address, socklen_t size) {
    // Connecting a datagram socket only sets its destination, for which the kernel has to find a
    // route. Without one the call fails at once, so there is no waiting for a reply.
    const int socket = ::socket(address->sa_family, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    if (socket < 0) return false;
    const bool found = connect(socket, address, size) == 0;
    close(socket);
    return found;
}

}  // namespace

// The id is read by way of the member, as the parameter has been moved from by then.
DesktopDevice::DesktopDevice(DeviceSettings settings, std::string dataFolder, Window& window)
    : settings(std::move(settings)),
      dataFolder(std::move(dataFolder)),
      window(window),
      uniqueId(KeptUniqueId(this->dataFolder)) {}

std::string DesktopDevice::Model() const {
    std::ifstream file("/sys/devices/virtual/dmi/id/product_name");
    std::string name;
    std::getline(file, name);
    return name.empty() ? "PC" : name;
}

int DesktopDevice::Memory() const { return SDL_GetSystemRAM(); }

/// Of the standard's variables the first that is set counts: "de_AT.UTF-8".
std::string DesktopDevice::Language() const {
    for (const char* const name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* const value = std::getenv(name);
        // Cuts at the first "_", "." or "@", so "de_AT.UTF-8" becomes "de". A variable that is set
        // but empty is passed over.
        if (value && *value) return std::string(value, std::strcspn(value, "_.@"));
    }
    return {};
}

ScreenInfo DesktopDevice::Screen() const {
    ScreenInfo screen;
    screen.width = window.Width();
    screen.height = window.Height();
    // A window has no notch, so all of it counts as safe; the density keeps its default of 1.
    screen.safeArea = {0, 0, static_cast<float>(screen.width), static_cast<float>(screen.height)};
    return screen;
}

int64_t DesktopDevice::FreeSpace() const {
    std::error_code failed;
    const std::filesystem::space_info space = std::filesystem::space(dataFolder, failed);
    // What is available to ordinary users, which can be less than what is free.
    return failed ? 0 : static_cast<int64_t>(space.available);
}

bool DesktopDevice::IsNetworkReachable() const {
    if (settings.offline) return false;
    // Addresses for documentation: they belong to nobody, but lead out of the house like any other.
    sockaddr_in old{};
    old.sin_family = AF_INET;
    old.sin_port = htons(9);
    old.sin_addr.s_addr = htonl(0xc0000201);  // 192.0.2.1
    // IPv6 is tried only if IPv4 has no route; either is enough.
    if (HasRoute(reinterpret_cast<const sockaddr*>(&old), sizeof old)) return true;
    sockaddr_in6 current{};
    current.sin6_family = AF_INET6;
    current.sin6_port = htons(9);
    current.sin6_addr = {{{0x20, 0x01, 0x0d, 0xb8, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1}}};
    return HasRoute(reinterpret_cast<const sockaddr*>(&current), sizeof current);
}

void DesktopDevice::OpenAddress(const std::string& address) {
    // A "market:" address is replaced as a whole by the store page, whatever it names. Without a
    // store page the target is empty, and the request ends after the log entry.
    const std::string& target = address.starts_with("market:") ? settings.application.storePage : address;
    const bool known = target.starts_with("https://") || target.starts_with("http://") || target.starts_with("mailto:");
    LogInfo("opening \"" + address + "\"");
    if (target.empty()) return;
    // A target of another kind, such as "file:", never reaches SDL; it only leaves a warning.
    if (!known || SDL_OpenURL(target.c_str()) != 0) LogWarning("\"" + target + "\" can't be opened");
}

void DesktopDevice::GoToBackground() { SDL_MinimizeWindow(window.Handle()); }

std::string DesktopDevice::UsersDataFolder(const std::string& program) {
    const char* folder = std::getenv("XDG_DATA_HOME");
    if (folder && *folder == '/') return std::string(folder) + "/" + program;  // others don't count, says the standard
    const char* home = std::getenv("HOME");
    // The user database is asked only when HOME isn't set. If that has no entry either, the path
    // starts at the current folder.
    const passwd* user = home ? nullptr : getpwuid(getuid());
    return std::string(home ? home : user ? user->pw_dir : ".") + "/.local/share/" + program;
}

}  // namespace engine
