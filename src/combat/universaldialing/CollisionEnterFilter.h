#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/base/Tracked.h"

namespace engine {
class Collider;
class Object;
struct Collision;
}  // namespace engine

namespace Vontra::Zan::Mission::UniversalDialing {
class IUniversalDialer;
}

namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter {

/// Passes on what a thing bumps into, each other thing once a physics step.
class CollisionEnterFilter {
public:
    /// Colliders of its own whose contacts are nobody's business.
    void SetIgnoreColliders(const std::vector<Ref<Collider>>& cols) { ignoreColliders = cols; }
    /// To the manager that holds `ID`. `otherID`: -1 when the other thing has none.
    void Send(int ID, int otherID, const Collision& collision, IUniversalDialer& universalDialer);

private:
    std::vector<Ref<Collider>> ignoreColliders;
    std::vector<const Object*> lastContacts;  // roots of the others, in the step below; only compared
    int lastStep = -1;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::CollisionEnter;
}
