#pragma once

#include "core/container/Bean.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Common::Pool {

/// A manager that takes back what an object wears or holds when it has gone back to its pool.
class IReturnWatcher : public virtual IBean {
public:
    virtual void ReturnedToPool(engine::Object& object) = 0;
};

}  // namespace Vontra::Zan::Common::Pool

namespace Vontra {
using namespace Zan::Common::Pool;
}
