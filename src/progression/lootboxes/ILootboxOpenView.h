#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Lootboxes {

class ILootboxOpenView : public virtual IBean {
public:
    virtual void Open() = 0;
    virtual void Close() = 0;
};

}  // namespace Vontra::Zan::Global::Lootboxes

namespace Vontra {
using namespace Zan::Global::Lootboxes;
}
