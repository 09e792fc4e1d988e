#include "player/humanoid/RagdollKick.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "player/humanoid/ModelHelper.h"

namespace Vontra::Zan::Mission::Common {

bool KickRagdoll(ModelHelper& model, const LastHit& lastHit, float hitLiveTime) {
    constexpr float RagdollKickForce = 250;
    const std::vector<Body*>& bodies = model.Rigidbodies();
    if (bodies.empty() || model.GetTime().Now() - lastHit.Time >= hitLiveTime) return false;
    for (Body* const body : bodies) body->SetVelocity({});
    Body* const nearest = *std::ranges::min_element(
        bodies, {}, [&](const Body* body) { return Distance(body->Pose().Position(), lastHit.HitPosition); });
    nearest->AddForceAt(lastHit.HitDirection.Normalized() * RagdollKickForce, lastHit.HitPosition, ForceMode::Impulse);
    return true;
}

}  // namespace Vontra::Zan::Mission::Common
