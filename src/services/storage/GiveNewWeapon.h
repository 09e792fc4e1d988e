#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Common::Weapon {
struct WeaponInfo;
}

namespace Vontra::Zan::Global::Storage {

class IStorageManager;

/// One that he hasn't had yet. A gun is full, and the ammunition that comes with it is his.
void GiveNewWeapon(IStorageManager& storageManager, const Common::Weapon::WeaponInfo& weapon);

}  // namespace Vontra::Zan::Global::Storage

namespace Vontra {
using Zan::Global::Storage::GiveNewWeapon;
}
