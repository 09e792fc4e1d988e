#pragma once

#include "core/Names.h"
#include "engine/objects/Component.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Common::Weapon {

/// Where the shots leave a gun's model.
class WeaponMuzzlePseudoTag final : public Component {
    COMPONENT()
};

/// Where its shells come out, or whatever else a shot does.
class WeaponSubShootVFXPseudoTag final : public Component {
    COMPONENT()
};

/// What can be seen in a gun while it is loaded, such as a rocket.
class WeaponRoundPseudoTag final : public Component {
    COMPONENT()
};

/// The rig that holds the hands of who aims.
class WeaponIKPoints final : public Component {
    COMPONENT()
public:
    Ref<Object> PART(rightHandPoint);
    Ref<Object> PART(rightElbowPoint);
    Ref<Object> PART(leftHandPoint);
    Ref<Object> PART(weaponPivot);
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
