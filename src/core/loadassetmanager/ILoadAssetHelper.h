#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Names.h"

namespace engine {
class Texture;
struct Model;
}  // namespace engine

namespace Vontra::Zan::Common::LoadAssetManager {

/// What was loaded under a name.
struct LoadedAsset {
    std::shared_ptr<const Texture> texture;  ///< null for models
    const Model* model = nullptr;            ///< null for textures

    explicit operator bool() const { return texture || model; }
};

/// Someone who shows assets that are loaded on demand. It is a component, or something else that is Tracked.
class ILoadAssetHelper {
public:
    virtual ~ILoadAssetHelper() = default;
    virtual std::vector<std::string> GetAssetNames() const = 0;
    virtual void PrepareToLoad(const std::string& assetName) = 0;  ///< to show something else until it is there
    virtual void AssetLoaded(const LoadedAsset& asset, const std::string& assetName) = 0;
    virtual bool IsLoaded() const = 0;                      ///< all that it shows is there
    virtual void DeInit(const std::string& assetName) = 0;  ///< nobody shows it any more: to let go of it
};

}  // namespace Vontra::Zan::Common::LoadAssetManager

namespace Vontra {
using Zan::Common::LoadAssetManager::ILoadAssetHelper;
using Zan::Common::LoadAssetManager::LoadedAsset;
}  // namespace Vontra
