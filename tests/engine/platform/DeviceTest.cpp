/*
 * Checks what a desktop reports about itself: its identity, screen, language, data folder and
 * time. Several cases set environment variables, which belong to the whole process, so they tidy
 * up at their end for the tests that follow.
 */
#include <doctest/doctest.h>

#include <chrono>
#include <cmath>
#include <cstdlib>

#include "engine/base/Log.h"
#include "engine/platform/device/DesktopClock.h"
#include "engine/platform/device/DesktopDevice.h"
#include "engine/window/Window.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

TEST_CASE("a desktop is one device for good") {
    LogCapture log;
    const TestFolder folder;
    Window window("test", {}, Window::Display::None);
    // This device is gone at the end of the statement, so the next one can know the id only from
    // what was left in the folder.
    const std::string id = DesktopDevice({}, folder / "data", window).UniqueId();
    DesktopDevice device({}, folder / "data", window);
    CHECK(device.UniqueId() == id);
    CHECK(id.size() == 32);
    // The id belongs to the data folder, not to the machine: another folder gives another id.
    CHECK(DesktopDevice({}, folder / "other", window).UniqueId() != id);
    CHECK(device.FreeSpace() > 0);
    CHECK(device.Memory() > 100);
    CHECK(device.Screen().safeArea == Rect{0, 0, 1280, 720});

    // Empties the log, so that the count below covers just the two addresses.
    log.Take();
    device.OpenAddress("");
    device.OpenAddress("market://details?id=com.vontra.zan");  // no store page is set
    CHECK(log.Take().size() == 2);
    device.OpenAddress("file:///etc/passwd");
    CHECK(log.Take().back() == "warning: \"file:///etc/passwd\" can't be opened");
}

TEST_CASE("a desktop speaks the language that the user has set for all programs") {
    Window window("test", {}, Window::Display::None);
    const TestFolder folder;
    const DesktopDevice device({}, folder.path, window);
    const char* const names[] = {"LANG", "LC_MESSAGES", "LC_ALL"};  // each hides those before
    const std::pair<const char*, const char*> cases[] = {{"de_AT.UTF-8", "de"}, {"fr", "fr"}, {"C.UTF-8", "C"}};
    // Whatever the tests were started with would otherwise decide the first answer.
    for (const char* const name : names) unsetenv(name);
    CHECK(device.Language() == "");
    for (size_t i = 0; i < std::size(names); ++i) {
        // Earlier variables stay set, so each new one has to win: in the second round LANG still
        // says German, yet the answer is "fr". Country and encoding are cut off, so "de_AT.UTF-8"
        // gives "de".
        setenv(names[i], cases[i].first, 1);
        CHECK(device.Language() == cases[i].second);
    }
    for (const char* const name : names) unsetenv(name);
}

TEST_CASE("the user's data folder follows the desktop's standard") {
    // Copied into a string, because setenv may invalidate what getenv returned.
    const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "/";
    setenv("HOME", "/home/ann", 1);
    setenv("XDG_DATA_HOME", "/elsewhere", 1);
    CHECK(DesktopDevice::UsersDataFolder("zan") == "/elsewhere/zan");
    // A relative path doesn't count, so the folder falls back to the one below HOME.
    setenv("XDG_DATA_HOME", "not/absolute", 1);
    CHECK(DesktopDevice::UsersDataFolder("zan") == "/home/ann/.local/share/zan");
    unsetenv("XDG_DATA_HOME");
    setenv("HOME", home.c_str(), 1);
}

TEST_CASE("the clock on the wall tells this century's time") {
    const DateTime now = DesktopClock().UtcNow();
    const auto unixNow = std::chrono::system_clock::now().time_since_epoch();
    CHECK(now.Kind() == DateKind::Utc);
    // The two clocks are read one after the other; five seconds leave room for a slow machine.
    CHECK(std::fabs(now.UnixMilliseconds() - std::chrono::duration<double, std::milli>(unixNow).count()) < 5000);
}
