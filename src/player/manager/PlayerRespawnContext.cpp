#include "player/manager/PlayerRespawnContext.h"

#include <optional>

#include "world/map/MapPlacesHelper.h"

namespace Vontra::Zan::Mission::Player::Respawn {

static std::optional<PlayerDeathType> DeathThatLeadsTo(PlaceType place) {
    switch (place) {
        case PlaceType::Home:
        case PlaceType::EliteHome:
            return PlayerDeathType::None;
        case PlaceType::Hospital:
            return PlayerDeathType::Usual;
        case PlaceType::Police:
            return PlayerDeathType::Busted;
        case PlaceType::Port:
            return PlayerDeathType::Drown;
        default:
            return {};
    }
}

void PlayerRespawnContext::Init(const MapPlacesHelper& helper, const Object& newDefaultPoint) {
    defaultPoint = &newDefaultPoint;
    currentCircumstances = PlayerDeathType::None;
    std::erase_if(points, [](const PlayerRespawnInfo& point) { return !point.RespawnPoint; });
    for (const MapPlace& place : helper.Places()) {
        const auto death = DeathThatLeadsTo(place.PlaceType);
        if (!death) continue;
        const bool isHome = death == PlayerDeathType::None;
        points.push_back({*death, place.PlacePoint, isHome ? place.DependentBuilding : std::string()});
    }
}

void PlayerRespawnContext::RecordPlayerHit(DamageType damageType, bool isByCop) {
    currentCircumstances = damageType == DamageType::Water ? PlayerDeathType::Drown : PlayerDeathType::Usual;
    if (isByCop) currentCircumstances = PlayerDeathType::Busted;
}

const Object& PlayerRespawnContext::GetActualRespawnPoint(const std::string& home) const {
    const bool isAtHome = currentCircumstances == PlayerDeathType::None;
    for (const PlayerRespawnInfo& point : points) {
        const bool suits =
            isAtHome ? !home.empty() && point.DependentBuilding == home : point.Circumstances == currentCircumstances;
        if (suits && locationLimiterManager->IsAvailablePointForPlayer(point.RespawnPoint->Pose().Position())) {
            return *point.RespawnPoint;
        }
    }
    return *defaultPoint;
}

}  // namespace Vontra::Zan::Mission::Player::Respawn
