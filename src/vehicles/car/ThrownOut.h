#pragma once

#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "npc/INPCManager.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "vehicles/owner/VehicleContainer.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Those whose car the player takes. Who sits at his door is pulled out and falls, the others climb out on their side.
class ThrownOut {
public:
    static bool IsAnybodyIn(const VehicleContainer& car);
    static bool IsSomebodyAt(const VehicleContainer& car, size_t door) {
        return door < car.NPCSits.size() && car.NPCSits[door].Presenter;
    }
    void Begin(VehicleContainer& car, size_t door);
    /// `share` of the way out.
    static void Move(const VehicleContainer& car, size_t door, float share);
    /// They are people of the street from now on, and the first one is a case for the police. `now` is the game's time.
    void End(VehicleContainer& car, size_t door, double now) const;
    /// When the player has no door: they find themselves on top of it.
    void EndAtOnce(VehicleContainer& car, double now) const;

private:
    static Vec3 PlaceOf(const VehicleContainer& car, size_t seat, float share);
    void LetOut(VehicleContainer& car, double now, const Action<bool(size_t seat)>& falls) const;

    Inject<INPCManager> npcManager;
    Inject<IPoolManager> poolManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;
};

}  // namespace Vontra::Zan::Mission::Vehicle
