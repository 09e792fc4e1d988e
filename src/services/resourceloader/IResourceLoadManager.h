#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/EventHub.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Common::ResourceLoader {

/// How far someone is with a resource that he needs.
enum class ResourceState { None, ResourceIsLoading, ResourceLoaded };

/// Makes large things, such as buildings and stages of the market, by their names in the catalogue.
class IResourceLoadManager : public virtual IBean {
public:
    /// Some frames later, the caller gets an object of his own, or null when it can't be read. In the context Scene,
    /// the end of the mission ends the wait for it, and takes the object with it.
    virtual void LoadResource(const std::string& resourceName, Action<void(Object*)> onLoad,
                              EventContextType contextType) = 0;
    /// Null is passed over.
    virtual void UnloadResource(Object* resource) = 0;
    /// Nothing is loaded for these, nor for unknown names.
    static bool ResourceIsNone(const std::string& resourceName) {
        return resourceName.empty() || resourceName == "None";
    }
};

}  // namespace Vontra::Zan::Common::ResourceLoader

namespace Vontra {
using Zan::Common::ResourceLoader::IResourceLoadManager;
using Zan::Common::ResourceLoader::ResourceState;
}
