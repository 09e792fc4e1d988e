#pragma once

#include "core/Names.h"

namespace engine {
class Object;
}
namespace Vontra::Zan::Mission::Player {
class IPlayerPresenter;
}

namespace Vontra::Zan::Mission::Vehicle {

struct VehicleInfo;

/// The player's body while a vehicle carries it.
namespace CarriedPlayer {

/// He moves with it, and nothing touches him.
void Carry(Player::IPlayerPresenter& player, Object& vehicle);
/// He stands on his own feet, where he is now.
void Release(Player::IPlayerPresenter& player);
/// `share`: how far he is on the way from one place to the other.
void Put(Player::IPlayerPresenter& player, const Object& from, const Object& to, float share);
inline void Put(Player::IPlayerPresenter& player, const Object& place) { Put(player, place, place, 1); }
/// What would stick through the roof.
void ToggleAccessories(Player::IPlayerPresenter& player, const VehicleInfo& info, bool shown);

}  // namespace CarriedPlayer
}  // namespace Vontra::Zan::Mission::Vehicle
