#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "engine/math/Quat.h"

namespace engine {
class Collider;
class Object;
}  // namespace engine

namespace Vontra::Zan::Mission::Common {

ENUM(SourceOwnerType, NPC = 0, Vehicle = 1, PDO = 2, Boss = 3)

/// Beside a collider: by this a trigger knows who is in it.
class ISourceWithID {
public:
    virtual ~ISourceWithID() = default;
    virtual int GetID() const = 0;
    virtual Vec3 GetMainObjectPosition() const = 0;
    virtual Quat GetMainObjectRotation() const = 0;
    virtual Object* GetMainObjectTransform() const = 0;
    virtual SourceOwnerType GetSourceOwnerType() const = 0;
    virtual Collider* GetSourceCollider() = 0;
    /// Whether it belongs to someone now.
    virtual bool IsInited() const = 0;
};

}  // namespace Vontra::Zan::Mission::Common

namespace Vontra {
using namespace Zan::Mission::Common;
}
