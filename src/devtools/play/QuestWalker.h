#pragma once

#include <optional>
#include <string>
#include <vector>

#include "devtools/play/Fingers.h"
#include "devtools/play/QuestEyes.h"
#include "devtools/walk/WalkingFeet.h"

namespace Vontra::Zan::Mission::Duel {

/// Someone who plays a quest on foot: he goes where the marks lead, gets into vehicles, collects, shoots at things, and
/// fights whoever attacks him.
class QuestWalker {
public:
    /// `vehicles`: the layers that he aims at.
    QuestWalker(World& world, const QuestNeighbours& neighbours, QuestEyes& eyes, Fingers& fingers, LayerMask vehicles);

    /// Each frame.
    void Frame(QuestTask& task);
    void Pause();
    /// He also forgets whom he fought.
    void LetGo();
    void NoticeHurt() { lastHurt = world.GetTime().Now(); }

private:
    void LookForFoes(const QuestTask& task);
    void DropFists();
    void FollowMarks(QuestTask& task);
    void Stand();
    void GoFor(Vec3 enemy, bool isBoss, float reach, QuestTask& task);
    std::optional<FightingHands::Circle> Post(const QuestTask& task);
    Vec3 Lookout(Vec3 enemy, Vec3 post) const;
    int WorthOf(const EquippedWeaponStuff& weapon, const QuestTask& task) const;
    bool HasBetterWeapon(const QuestTask& task) const;
    void Go(Vec3 goal);
    bool IsHeldUp(Vec3 me);
    void GetIn(Vec3 vehicle, const QuestTask& task);
    void Shoot(Vec3 thing, float reach, const QuestTask& task);
    void Lift(Vec3 load, const QuestTask& task);

    World& world;
    const QuestNeighbours& around;
    QuestEyes& eyes;
    Fingers& fingers;
    const LayerMask vehicles;
    WalkingFeet feet;
    std::optional<FightingHands> fists;

    double nextLook = 0, lastFoe = -9, lastHurt = -9;  // s
    bool isTied = false;                               // to a balloon's load
    bool isHeldUp = false;
    double nextStep = 0, lastDetour = -99;  // s
    int detours = 0;                        // one soon after the other
    Vec3 lastStep;
};

}  // namespace Vontra::Zan::Mission::Duel
