#include "combat/universaldialing/CollisionEnterFilter.h"

#include <algorithm>

#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"

namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter {

void CollisionEnterFilter::Send(int ID, int otherID, const Collision& collision, IUniversalDialer& universalDialer) {
    if (collision.other.IsDestroyed()) return;
    Object& other = collision.other.Owner();
    const int step = other.GetWorld().GetTime().Steps();
    if (step != lastStep) {
        lastStep = step;
        lastContacts.clear();
    }
    const auto isOwn = [&](const Ref<Collider>& each) { return each.Is(&collision.own); };
    if (std::any_of(ignoreColliders.begin(), ignoreColliders.end(), isOwn)) return;
    const Object* const root = &other.Root();
    if (std::find(lastContacts.begin(), lastContacts.end(), root) != lastContacts.end()) return;
    lastContacts.push_back(root);
    universalDialer.Dial<ICollisionEnterManager>(ID).CollisionEnter(ID, otherID, collision);
}

}  // namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter
