#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::RuntimeID {

class IGeneratorID {
public:
    virtual ~IGeneratorID() = default;
    /// 1, 2, 3 ...: whatever can be hit, moved or shown on the map has one.
    virtual int GetUniqueID() = 0;
};

/// One sequence of ids for all managers.
class IRuntimeGeneratorID : public virtual IGeneratorID, public virtual IBean {};

/// A manager that owns things with ids.
class ICheckID {
public:
    virtual ~ICheckID() = default;
    virtual bool IsContainsID(int id) const = 0;
};

/// What shows a thing that has an id.
class IWithID {
public:
    virtual ~IWithID() = default;
    virtual int ID() const = 0;
};

struct IDPosition {
    int ID = 0;
    Vec3 pos;
};

}  // namespace Vontra::Zan::Mission::RuntimeID

namespace Vontra {
using namespace Zan::Mission::RuntimeID;
}
