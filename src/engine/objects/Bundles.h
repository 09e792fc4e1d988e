#pragma once

#include <memory>

#include "engine/data/Files.h"
#include "engine/objects/System.h"

namespace engine {

/// Further data that can be found as long as this lives; what was made of it stays.
class Bundle {
public:
    Bundle(Files& files, std::string path);
    ~Bundle() { files.Unmount(path); }
    Bundle(const Bundle&) = delete;

    const std::vector<std::string>& Scenes() const { return scenes; }  ///< their names

private:
    Files& files;
    const std::string path;
    const std::vector<std::string> scenes;
};

/// Adds to the data of a running world.
class Bundles final : public System {
public:
    explicit Bundles(Files& files) : files(files) {}

    /// A folder, or a file as Files describes it. Throws a DataError when that can't be read.
    std::unique_ptr<Bundle> Open(const std::string& path) { return std::make_unique<Bundle>(files, path); }
    void OpenForGood(const std::string& path) { files.Mount(path); }

private:
    Files& files;
};

}  // namespace engine
