#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Common::ResourceLoader {

/// A component of a resource that is told when that comes and goes.
class IResourceComponent {
public:
    virtual ~IResourceComponent() = default;
    virtual void Init() = 0;
    virtual void DeInit() = 0;
};

}  // namespace Vontra::Zan::Common::ResourceLoader

namespace Vontra {
using Zan::Common::ResourceLoader::IResourceComponent;
}
