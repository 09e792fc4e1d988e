#pragma once

#include <vector>

#include "combat/universaldialing/DamageType.h"
#include "core/container/Inject.h"
#include "engine/objects/Object.h"
#include "world/locationlimiter/ILocationLimiterManager.h"

namespace Vontra::Zan::Mission::Map {
class MapPlacesHelper;
}

namespace Vontra::Zan::Mission::Player::Respawn {

enum class PlayerDeathType { None, Usual, Drown, Busted };

/// Knows how the player died, and where he wakes up after that.
class PlayerRespawnContext {
public:
    /// In a location that has just been loaded he is at home.
    void Init(const Map::MapPlacesHelper& helper, const Object& newDefaultPoint);
    /// Before that he stands nowhere, and whoever moves him does so in vain.
    bool HasLocation() const { return static_cast<bool>(defaultPoint); }
    void RecordPlayerHit(DamageType damageType, bool isByCop);
    bool IsArrest() const { return currentCircumstances == PlayerDeathType::Busted; }
    /// `home`: the building; empty: he has none.
    const Object& GetActualRespawnPoint(const std::string& home) const;

private:
    struct PlayerRespawnInfo {
        PlayerDeathType Circumstances;
        Ref<Object> RespawnPoint;
        std::string DependentBuilding;
    };

    Inject<ILocationLimiterManager> locationLimiterManager;

    Ref<const Object> defaultPoint;
    PlayerDeathType currentCircumstances = PlayerDeathType::None;
    std::vector<PlayerRespawnInfo> points;
};

}  // namespace Vontra::Zan::Mission::Player::Respawn
