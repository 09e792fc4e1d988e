#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/data/Type.h"
#include "services/networkresources/DownloadStatus.h"

namespace Vontra::Zan::Global::NetworkResources {

/// Bundles are parts of the game's data that are downloaded when they are wanted, and then kept. Content bundles hold
/// objects; a scene bundle holds a scene, and names the content bundles that it needs. Unknown names throw.
class INetworkResourcesManager : public virtual IBean {
public:
    virtual DownloadStatus GetContentBundleDownloadedStatus(const std::string& bundleName,
                                                            AutoStartDownload autoStart) = 0;
    /// With the content bundles that it needs.
    virtual DownloadStatus GetSceneBundleDownloadedStatus(const std::string& sceneBundleName,
                                                          AutoStartDownload autoStart) = 0;
    virtual DownloadStatus GetAllBundlesDownloadedStatus(AutoStartDownload autoStart) = 0;

    /// `GetObjectFromBundle<Template>("cars", "Car/Racer")`; assets too. Null while the bundle isn't downloaded, which
    /// begins then.
    template <class T>
    T GetObjectFromBundle(const std::string& bundleName, const std::string& objectName) {
        T object;
        ReadObject(bundleName, objectName, TypeOf<T>(), &object);
        return object;
    }
    /// The name of the scene, whose data can be found until it is unloaded. Empty when the bundle isn't downloaded, or
    /// turns out to be damaged and has to be downloaded again.
    virtual std::string GetSceneFromBundle(const std::string& sceneBundleName) = 0;

protected:
    virtual void ReadObject(const std::string& bundleName, const std::string& objectName, const Type& type,
                            void* object) = 0;
};

}  // namespace Vontra::Zan::Global::NetworkResources
