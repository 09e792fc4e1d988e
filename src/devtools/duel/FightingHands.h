#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Names.h"
#include "devtools/duel/FighterNeighbours.h"
#include "engine/input/HeldKeys.h"
#include "engine/math/Random.h"
#include "engine/objects/Object.h"
#include "engine/physics/LayerMask.h"

namespace Vontra::Zan::Mission::Duel {

/// Someone who fights on the usual keys: he aims at whoever attacks him, or goes for him without a gun, keeps moving,
/// as near as his gun wants him, runs out of the way of what comes at him, puts on armour, and takes a kit when he is
/// badly hurt. In a vehicle he stays where he is, and aims its gun at cars that are after him.
class FightingHands {
public:
    struct Circle {
        Vec3 middle;
        float radius = 0;  // m
    };
    /// `reaction`: s that pass until he does something about what he sees. `warnings`: the moods of a boss in which it
    /// is time to run.
    FightingHands(World& world, const FighterNeighbours& neighbours, LayerMask vehicles, float reaction,
                  std::vector<std::string> warnings)
        : world(world), around(neighbours), vehicles(vehicles), reaction(reaction), warnings(std::move(warnings)) {}

    void Frame();
    void LetGo();
    float Reach() const;  ///< m, in which his gun does all it can
    void StayIn(const std::optional<Circle>& place) { post = place; }

    const Object* Foe() const { return foe.Get(); }
    bool SeesFoe(float within) const;  ///< m; the nearest one, and not only through a wall
    /// Also one whom only the map shows.
    std::optional<Vec3> NearestFoe(float within) const;
    /// s, as long as somebody attacked him.
    double Length() const { return lastSeen - began; }
    /// By the boss's moods in which he lost it.
    const std::map<std::string, float>& HealthLost() const { return healthLost; }
    /// Somebody has attacked him, and nobody does any more.
    bool HasWon() const;
    bool HasDied() const { return hasDied; }

private:
    struct HotPlace {
        Vec3 place;
        double since;  // s
    };

    double Now() const;
    bool IsLying() const;
    bool HoldsGun() const;
    Object* FindFoe(float within) const;
    Object* FindCar() const;
    bool Attacks(int npcID) const;
    void Decide();
    void GiveUp();
    void Watch(const Object* last);
    Vec3 WayOutOfFire(Vec3 me) const;
    Vec3 Way() const;
    Vec3 WantedWay() const;
    bool LeadsOverEdge(Vec3 way) const;
    void Move();
    void Aim();
    void Strike();
    bool IsInSight(const Object& other) const;
    void Heal();
    void Hold(Key key, bool isDown);

    World& world;
    const FighterNeighbours& around;
    const LayerMask vehicles;
    const float reaction;
    const std::vector<std::string> warnings;
    Random random;
    HeldKeys held;

    Ref<Object> foe;
    Vec3 foePlace;                          // when he last decided
    Vec3 middle;                            // where the fight began: he doesn't leave it
    double began = -1, lastSeen = -1;       // s
    double nextDecision = 0, nextTurn = 0;  // s
    double lastKit = -10, lastArmor = -60;  // s
    std::optional<Circle> post;
    Vec3 myPlace;
    std::vector<HotPlace> hotPlaces;  // where something has hurt him: he leaves them
    Vec3 outOfFire, dash;
    float outwards = 0, side = 1, dashSide = 1;
    bool isCharged = false, hurries = false, hasDied = false, hasFled = false;
    std::map<std::string, float> healthLost;
    float lastHealth = 0;
};

}  // namespace Vontra::Zan::Mission::Duel
