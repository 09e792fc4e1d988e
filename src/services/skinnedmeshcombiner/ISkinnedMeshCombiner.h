#pragma once

#include "core/container/Bean.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Common::SkinnedMeshCombiner {

/// Wears several models at once, each on a child of one object. It is a component, or something else that is Tracked.
class ICombinableMeshContainer {
public:
    virtual ~ICombinableMeshContainer() = default;
    virtual Object* GetCombinableObject() const = 0;  ///< null when it wears nothing
    virtual void OnMeshCombined() = 0;
};

/// Makes one figure of what someone wears.
class ISkinnedMeshCombiner : public virtual IBean {
public:
    /// It is told when that is done, one or more frames later. Asking again until then changes nothing.
    virtual void CombineSkinMeshes(ICombinableMeshContainer& container) = 0;
};

}  // namespace Vontra::Zan::Common::SkinnedMeshCombiner

namespace Vontra {
using Zan::Common::SkinnedMeshCombiner::ICombinableMeshContainer;
using Zan::Common::SkinnedMeshCombiner::ISkinnedMeshCombiner;
}  // namespace Vontra
