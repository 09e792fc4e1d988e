#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::LoadAssetManager {

class ILoadAssetHelper;

/// Loads textures and models while someone shows them, each once however many do, and lets go of them some seconds
/// after the last one has gone.
class ILoadAssetManager : public virtual IBean {
public:
    virtual void LoadAssetHelperActivated(ILoadAssetHelper& loadAssetHelper) = 0;
    virtual void LoadAssetHelperDeactivated(ILoadAssetHelper& loadAssetHelper) = 0;
};

}  // namespace Vontra::Zan::Common::LoadAssetManager

namespace Vontra {
using Zan::Common::LoadAssetManager::ILoadAssetHelper;
using Zan::Common::LoadAssetManager::ILoadAssetManager;
}  // namespace Vontra
