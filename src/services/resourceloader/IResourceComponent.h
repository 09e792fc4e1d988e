#pragma once

#include "core/container/BindoraContext.h"

namespace Vontra::Zan::Common::ResourceLoader {

/// A component of a resource that needs managers.
class IResourceComponent {
public:
    virtual ~IResourceComponent() = default;
    virtual void Init(BindoraContext& context) = 0;
    virtual void DeInit() = 0;
};

}  // namespace Vontra::Zan::Common::ResourceLoader

namespace Vontra {
using Zan::Common::ResourceLoader::IResourceComponent;
}
