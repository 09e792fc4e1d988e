#pragma once

#include "core/Names.h"

namespace engine {
struct Collision;
}

namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter {

/// Hears of everything that its thing bumps into.
class ICollisionEnter {
public:
    virtual ~ICollisionEnter() = default;
    virtual void CollisionEnterReceived(const Collision& collision) = 0;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::CollisionEnter;
}
