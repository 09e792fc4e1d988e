#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "npc/INPCManager.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/actors/QuestActorSpawn.h"
#include "quests/cutsceneui/ICutsceneView.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::QuestManager {

class StartPoints;
class StoryQuest;

/// Those who give quests, or wait for him in them: each is at his place while he is wanted there.
class QuestActors {
public:
    void Init(const std::vector<QuestActorSpawn>& spawns);
    /// `running`: null when no quest does; then they belong to those that are offered.
    void Update(const StartPoints& offered, const StoryQuest* running);

    bool IsActor(int id) const;
    // By his place in the list; these throw when there is none.
    Vec3 Position(int index) const;  ///< where he is to be, if he isn't there
    Quat Rotation(int index) const;
    Vec3 Stoop(int index) const;       ///< m, from where his head is when he stands to where it is
    bool IsAllRight(int index) const;  ///< he is there, and can talk

private:
    static constexpr int Nobody = -1;
    struct Actor {
        const QuestActorSpawn* spawn;
        int id = Nobody;
        bool isWanted = false;
        float distance = 0;  // m, from the player to the place
    };

    bool IsWanted(const QuestActorSpawn& spawn, const StartPoints& offered, const StoryQuest* running) const;
    bool IsHere(const Actor& actor) const;
    void Remove(Actor& actor) const;
    const Actor& At(int index) const;
    const Object* BodyOf(const Actor& actor) const;  // or null

    Inject<IPedestrianManager> pedestrianManager;
    Inject<INPCManager> npcManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISectorManager> sectorManager;
    Inject<IPoolManager> poolManager;
    Inject<ICutsceneView> cutsceneView;

    std::vector<Actor> actors;
};

}  // namespace Vontra::Zan::Mission::QuestManager
