#pragma once

#include <vector>

#include "core/container/Bean.h"
#include "engine/base/Tracked.h"

namespace engine {
class Collider;
}

namespace Vontra::Zan::Mission::Jumper {

class SimpleJumper;

/// The pads that throw whoever touches them.
class IJumperManager : public virtual IBean {
public:
    virtual void JumperTriggerEnter(SimpleJumper& jumper, Collider& col) = 0;
    virtual void AddJumpers(const std::vector<Ref<SimpleJumper>>& jumpers) = 0;
    virtual void RemoveJumpers(const std::vector<Ref<SimpleJumper>>& jumpers) = 0;
};

}  // namespace Vontra::Zan::Mission::Jumper

namespace Vontra {
using namespace Zan::Mission::Jumper;
}
