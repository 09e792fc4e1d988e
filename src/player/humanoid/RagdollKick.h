#pragma once

#include "combat/universaldialing/LastHit.h"

namespace Vontra::Zan::Mission::Common {

class ModelHelper;

/// Who has just fallen flies away from what has hit him, the nearest part of him first. False if that was longer ago
/// than `hitLiveTime`, in s.
bool KickRagdoll(ModelHelper& model, const LastHit& lastHit, float hitLiveTime);

}  // namespace Vontra::Zan::Mission::Common
