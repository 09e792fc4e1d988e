#pragma once

#include <memory>
#include <string>

namespace engine {

/// A part of the game's data that is fetched when it is needed.
struct AssetPack {
    enum class Status { OnItsWay, Loaded, Failed };

    Status status = Status::OnItsWay;
    float progress = 0;  ///< 0..1
    std::string folder;  ///< with its data, once it is loaded: to be mounted in the game's files
};

class AssetPacks {
public:
    virtual ~AssetPacks() = default;
    /// The answer changes from frame to frame until it is loaded or failed.
    virtual std::shared_ptr<const AssetPack> Request(const std::string& name) = 0;
};

}  // namespace engine
