#pragma once

#include "core/events/IEventController.h"
#include "engine/math/Vec3.h"

namespace engine {
class Collider;
class Object;
}  // namespace engine

namespace Vontra::Zan::Mission::Common {
class ISourceWithID;
}

namespace Vontra::Zan::Mission::Player {

class IPlayerPresenter;

struct PresenterEventParametrs {
    IPlayerPresenter* NewPresenter = nullptr;
};
struct HPEventParametrs {
    float CurrentHP = 0, MaxHP = 0;
};
struct StaminaEventParametrs {
    float CurrentStamina = 0, CurrentMaxStamina = 0;
    bool IsExhausted = false;
};
struct ArmorEventParametrs {
    float CurrentArmor = 0;
};
struct MuzzleEventParametrs {
    Object* NewMuzzle = nullptr;
    Object* SubShootVFXPoint = nullptr;
};
struct LevelEventParametrs {
    int PrevLevel = 0, NewLevel = 0;
};
struct ExpEventParametrs {
    float LevelProgress = 0;  ///< 0 to 1
};
struct TriggerEventParametrs {
    engine::Collider* Collider = nullptr;
    Common::ISourceWithID* SourceWithID = nullptr;  ///< what the trigger belongs to, if it says so
};
struct TeleportEventParametrs {
    Vec3 NewPosition;
};

/// Each event fills the one that is named in its comment.
struct PlayerEventParametrs {
    PresenterEventParametrs PresenterParametrs;
    HPEventParametrs HPParametrs;
    StaminaEventParametrs StaminaParametrs;
    ArmorEventParametrs ArmorParametrs;
    MuzzleEventParametrs MuzzleParametrs;
    LevelEventParametrs LevelParametrs;
    ExpEventParametrs ExpParametrs;
    TriggerEventParametrs TriggerParametrs;
    TeleportEventParametrs TeleportParametrs;
};

struct PlayerEvent : BaseEvent {};
struct PlayerPresenterChangeEvent : PlayerEvent {};    ///< PresenterParametrs
struct PlayerHPChangeEvent : PlayerEvent {};           ///< HPParametrs
struct PlayerStaminaChangeEvent : PlayerEvent {};      ///< StaminaParametrs
struct PlayerArmorChangeEvent : PlayerEvent {};        ///< ArmorParametrs
struct PlayerChangeWeaponModelEvent : PlayerEvent {};  ///< MuzzleParametrs
struct PlayerDieEvent : PlayerEvent {};
struct PlayerRessurectEvent : PlayerEvent {};
struct PlayerTriggerEnterEvent : PlayerEvent {};  ///< TriggerParametrs
struct PlayerTriggerExitEvent : PlayerEvent {};   ///< TriggerParametrs
struct PlayerTeleportedEvent : PlayerEvent {};    ///< TeleportParametrs; also when it was refused
// These two come from IExpManager.
struct PlayerLevelUpEvent : PlayerEvent {};  ///< LevelParametrs
struct PlayerAddExpEvent : PlayerEvent {};   ///< ExpParametrs

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
