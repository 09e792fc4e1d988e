#pragma once

#include "core/pool/IPoolManager.h"

namespace Vontra::Zan::Mission::NPC {

struct NPCStatus;

/// Someone's body from its pool, upright or limp. He wears the same colours each time.
Object& TakeModel(IPoolManager& pools, const NPCStatus& person, const Template& prefab, Vec3 position, Quat rotation);
/// How much of him shows from now on, from 0 to 1. The next one in this body shows as a whole.
void SetShareSeen(Object& model, float share);

}  // namespace Vontra::Zan::Mission::NPC
