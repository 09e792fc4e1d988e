#pragma once

#include "core/Names.h"

namespace engine {
class Collider;
}

namespace Vontra::Zan::Mission::UniversalDialing::TriggerEnter {

/// Hears who comes into a trigger that someone else owns.
class ITriggerEnter {
public:
    virtual ~ITriggerEnter() = default;
    virtual void TriggerEnterReceived(Collider& collider) = 0;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::TriggerEnter

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::TriggerEnter;
}
