#pragma once

#include <deque>
#include <vector>

#include "devtools/drive/DrivingHands.h"
#include "devtools/drive/FlyingHands.h"
#include "devtools/play/Fingers.h"
#include "devtools/play/QuestEyes.h"

namespace Vontra::Zan::Mission::Duel {

/// Someone who plays a quest in a vehicle: he drives or flies where the marks lead, follows, flees, or runs things
/// down.
class QuestDriver {
public:
    struct Speeds {
        float cruising = 18, turning = 7;  ///< m/s; the second one before a corner
    };
    QuestDriver(World& world, const QuestNeighbours& neighbours, QuestEyes& eyes, Fingers& fingers, LayerMask obstacles,
                Speeds speeds);

    /// Each frame, in whatever he sits.
    void Frame(QuestTask& task);
    void LetGo();
    void TaskBegins() { trail.clear(); }
    void QuestBegins() { health = 0; }
    void GotOut() { wasLocked = false; }
    float VehicleHealth() const { return health; }  ///< %, when he last drove; 0: he hasn't

private:
    void Hover();
    void Drive(QuestTask& task);
    bool IsThere(Vec3 goal, bool isCareful, int vehicle);
    void GetOut(bool isInTank);
    void DriveTo(std::optional<Vec3> goal, bool isCareful);
    void Repair();
    void Fire(Vec3 car);
    void RollTo(Vec3 place);
    bool HasShortcut(Vec3 goal, float onRoads);
    void RunDown(Vec3 start);
    void Flee(Vec3 hunter);
    void ShootAt(Vec3 car, float range);
    void Follow(Vec3 car, const QuestTask& task);
    void FollowMap(Vec3 place);

    World& world;
    const QuestNeighbours& around;
    QuestEyes& eyes;
    Fingers& fingers;
    const Speeds speeds;
    DrivingHands wheel;
    FlyingHands wings;
    HeldKeys tools;              // for the vehicle
    float health = 0;            // %
    bool wasLocked = false;      // in his vehicle, until he brought it where it belongs
    std::vector<Vec3> shortcut;  // to where he drives, empty if the road is as good
    double nextPlan = 0;         // s
    std::deque<Vec3> trail;      // of the car that he follows, the newest first
};

}  // namespace Vontra::Zan::Mission::Duel
