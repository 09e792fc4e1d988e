#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/EntityId.h"
#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/physics/Queries.h"
#include "npc/INPCManager.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IHealthBarTargetControllActor.h"
#include "quests/questmanager/IQuestManager.h"
#include "world/targetmark/ITargetMarkManager.h"
#include "world/targetmark/TargetMarkObject.h"

namespace Vontra::Zan::Mission::TargetMark {

/// Shows the health of whom the player fights or looks at.
class HealthBarMarkController final : public Component, public virtual IPostResolved {
    COMPONENT()
    LayerMask FIELD(layers);  // what can hide a person

    Inject<ICameraManager> cameraManager;
    Inject<INPCManager> npcManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IQuestManager> questManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<Queries> queries;

    static constexpr int Nobody = -1;
    static constexpr float LostTargetTimeout = 1;  // s

    /// Someone who lives.
    struct TargetParams {
        Vec3 Position, Offset;    ///< m; from there to the top of his head
        float HealthPercent = 0;  ///< share of all that he can have
    };

    int idForMark = 0;
    int markedID = Nobody;
    double lastSeen = 0;  // s

    void PostResolved() override { idForMark = idGenerator->GetUniqueID(); }

    void OnStep() override {
        const double now = GetTime().Now();
        if (const int target = FindTarget(); target != Nobody) {
            lastSeen = now;
            return PointOnTarget(target);
        }
        if (markedID == Nobody) return;
        if (now - lastSeen <= LostTargetTimeout && IsStillInView(markedID)) return PointOnTarget(markedID);
        targetMarkManager->RemoveTargetMark(idForMark);
        markedID = Nobody;
    }

    int FindTarget() const {
        const auto* const actor =
            dynamic_cast<const IHealthBarTargetControllActor*>(currentActorProcessor->GetCurrentActor());
        if (actor) {
            const std::optional<int> wanted = actor->IsHaveSpecificHealthBarTarget();
            if (wanted && IsTargetID(*wanted, actor->NeedCheckHealthBarTargetVision())) return *wanted;
            if (!actor->NeedProcessHealthBarByCameraFocus()) return Nobody;
        }
        const int focused = cameraManager->GetCameraFocus().HittedId;
        return IsTargetID(focused, false) ? focused : Nobody;
    }

    std::optional<TargetParams> ParamsOf(int id) const {
        if (id <= 0 || questManager->IsQuestActorID(id)) return {};
        TargetParams target;
        float health = 0, maxHealth = 1;
        if (pedestrianManager->NeedDisplayPedestrianHealthBar(id)) {
            target.Position = pedestrianManager->GetPedestrianPosition(id, target.Offset);
            health = pedestrianManager->GetPedestrainHealth(id, maxHealth);
        } else if (npcManager->NeedDisplayNPCHealthBar(id)) {
            target.Position = npcManager->GetNPCPosition(id, target.Offset);
            health = npcManager->GetNPCHealth(id, maxHealth);
        }
        if (health <= 0) return {};
        target.HealthPercent = health / maxHealth;
        return target;
    }

    bool IsTargetID(int id, bool needCheckVision) const {
        const std::optional<TargetParams> target = ParamsOf(id);
        if (!target || !needCheckVision) return target.has_value();
        return IsSeen(id, target->Position + Vec3(target->Offset.x, target->Offset.y / 2, target->Offset.z));
    }

    /// The bar of somebody whom he has passed would float over nobody.
    bool IsStillInView(int id) const {
        const std::optional<TargetParams> target = ParamsOf(id);
        return target && cameraManager->IsInCameraFrustrum(target->Position + target->Offset);
    }

    bool IsSeen(int id, Vec3 place) const {
        const Vec3 eye = cameraManager->GetGameCameraPosition(), way = place - eye;
        const auto hit = queries->Raycast({eye, way.Normalized()}, way.Length(), {layers, Triggers::Ignored});
        return !hit || EntityIdOf(*hit->collider) == id;
    }

    void PointOnTarget(int id) {
        const std::optional<TargetParams> target = ParamsOf(id);
        if (!target) return;
        targetMarkManager->SetTarget("EnemyHealthBar", idForMark, target->Position, target->Offset);
        markedID = id;
        auto* const bar = dynamic_cast<TargetMarkHealthBarObject*>(targetMarkManager->GetMarkObjectByID(idForMark));
        if (!bar) return;
        bar->SetHealthValue(target->HealthPercent);
        bar->TogglePointer(targetMarkManager->IsIDMarked(id) != "EnemyTarget");
    }
};

}  // namespace Vontra::Zan::Mission::TargetMark
