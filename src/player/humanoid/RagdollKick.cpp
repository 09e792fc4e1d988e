#include "player/humanoid/RagdollKick.h"

#include <algorithm>

#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "player/humanoid/ModelHelper.h"

namespace Vontra::Zan::Mission::Common {

bool KickRagdoll(ModelHelper& model, const LastHit& lastHit, float hitLiveTime) {
    constexpr float RagdollKickForce = 250;
    const std::vector<Body*>& bodies = model.Rigidbodies();
    if (bodies.empty() || model.GetTime().Now() - lastHit.Time >= hitLiveTime) return false;
    for (Body* const body : bodies) body->SetVelocity({});
    Body* const nearest = *std::ranges::min_element(
        bodies, {}, [&](const Body* body) { return Distance(body->Pose().Position(), lastHit.HitPosition); });
    // He may have run on since: a push from far away would whirl that limb round until his joints tear.
    const Vec3 place = FindComponent<Collider>(nearest->Owner())->ClosestPoint(lastHit.HitPosition);
    nearest->AddForceAt(lastHit.HitDirection.Normalized() * RagdollKickForce, place, ForceMode::Impulse);
    return true;
}

}  // namespace Vontra::Zan::Mission::Common
