#pragma once

#include "core/loadassetmanager/AssetContainers.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Common::LoadAssetManager {

/// On a pooled object: what it shows is loaded while it is in use.
class LoadAssetsHelper final : public Component, public ContainerHelper {
    COMPONENT()
};

/// Code says what it shows.
class DynamicLoadAssetHelper final : public Tracked, public ContainerHelper {
public:
    /// The renderer wears `material` once its texture is there, and `dummyMaterial` until then.
    void AddTextureAsset(const std::string& name, const Material& material, const Material& dummyMaterial,
                         Visual& renderer);
    void AddSubTextureAsset(const std::string& name, const std::string& shaderProperty, const Material& material);
};

}  // namespace Vontra::Zan::Common::LoadAssetManager

namespace Vontra {
using Zan::Common::LoadAssetManager::DynamicLoadAssetHelper;
using Zan::Common::LoadAssetManager::LoadAssetsHelper;
}  // namespace Vontra
