#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::AssetDeliveryManager {

struct SceneBundleStatus {
    bool isLoaded = false;
    float progress = 0;           ///< 0..1
    std::string bundleSceneName;  ///< the scene to load, once the pack is there
};

/// Some scenes come in asset packs, which are fetched when they are wanted.
class IAssetDeliveryManager : public virtual IBean {
public:
    virtual bool IsSceneInBundle(const std::string& sceneName) const = 0;
    virtual bool IsSceneBundleLoaded(const std::string& sceneName) const = 0;
    /// To be asked each frame until the pack is loaded; what fails is tried again. Throws for scenes without a pack.
    virtual SceneBundleStatus LoadSceneBundle(const std::string& sceneName) = 0;
};

}  // namespace Vontra::Zan::Global::AssetDeliveryManager

namespace Vontra {
using namespace Zan::Global::AssetDeliveryManager;
}
