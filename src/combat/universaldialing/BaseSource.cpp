#include "combat/universaldialing/BaseSource.h"

#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Common {

Collider* BaseSource::GetSourceCollider() {
    if (!sourceCollider) sourceCollider = FindComponent<Collider>(Owner());
    return sourceCollider.Get();
}

}  // namespace Vontra::Zan::Mission::Common
