#pragma once

#include "combat/camera/ICameraManager.h"
#include "combat/targetmark/ITargetMarkManager.h"
#include "core/container/Inject.h"
#include "engine/physics/Queries.h"
#include "npc/INPCManager.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "quests/questmanager/IQuestManager.h"

namespace Vontra::Zan::Mission::TargetMark {

/// Shows the health of whom the player fights or looks at.
class HealthBarMarkController {
public:
    void Init(ITargetMarkManager& manager, int newIdForMark, LayerMask newVisionLayerMask) {
        targetMarkManager = &manager;
        idForMark = newIdForMark;
        visionLayerMask = newVisionLayerMask;
    }
    /// Once each physics step.
    void ProcessFixedUpdate(double now);

private:
    static constexpr int Nobody = -1;
    static constexpr float LostTargetTimeout = 1;  // s

    /// Someone who lives.
    struct TargetParams {
        Vec3 Position, Offset;    ///< m; from there to the top of his head
        float HealthPercent = 0;  ///< share of all that he can have
    };

    int FindTarget() const;
    std::optional<TargetParams> ParamsOf(int id) const;
    bool IsTargetID(int id, bool needCheckVision) const;
    bool IsStillInView(int id) const;
    bool IsSeen(int id, Vec3 place) const;
    void PointOnTarget(int id);

    Inject<ICameraManager> cameraManager;
    Inject<INPCManager> npcManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IQuestManager> questManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<Queries> queries;

    ITargetMarkManager* targetMarkManager = nullptr;
    int idForMark = 0;
    LayerMask visionLayerMask;

    int markedID = Nobody;
    double lastSeen = 0;  // s
};

}  // namespace Vontra::Zan::Mission::TargetMark
