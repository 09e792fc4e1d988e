#pragma once

#include "core/pool/IPoolManager.h"

namespace Vontra::Zan::Mission::NPC {

struct NPCStatus;

/// Someone's body from its pool, upright or limp. He wears the same colours each time.
Object& TakeModel(IPoolManager& pools, const NPCStatus& person, const Template& prefab, Vec3 position, Quat rotation);

}  // namespace Vontra::Zan::Mission::NPC
