#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Tutorial {

/// Leads a new player through the game.
class ITutorialManager : public virtual IBean {
public:
    /// Nothing else asks for his attention meanwhile.
    virtual bool IsTutorialActive() const = 0;
};

}  // namespace Vontra::Zan::Global::Tutorial

namespace Vontra {
using namespace Zan::Global::Tutorial;
}
