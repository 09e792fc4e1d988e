#include "core/chance/Ranged.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"
#include "engine/physics/Collider.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"
#include "world/loot/LootInfo.h"
#include "world/pdo/HittablePseudoDynamicObject.h"
#include "world/pickups/IPickupManager.h"

namespace Vontra::Zan::Mission::PDOManager {

/// A chest: broken open, it throws out what is in it, and is empty for a while.
class LootablePseudoDynamicObject final : public HittablePseudoDynamicObject {
    COMPONENT()

    std::string FIELD(lootableSound, "None", "SoundTypes");  // while there is something in it
    std::string FIELD(lootableEffect, "None", "VisualEffect");
    std::string FIELD(dropLootSound, "None", "SoundTypes");
    std::string FIELD(dropLootEffect, "None", "VisualEffect");
    Ref<Animator> FIELD(animator);
    bool FIELD(resetRotationOnOpen);
    float FIELD(lootableCooldown, 300, "s");
    float FIELD(openDelay, 0, "s", {0, 100});
    Vec3 FIELD(dropLootPointOffset, Vec3(0, 0.6f, 0), "m");
    RangedFloat FIELD(pickupForceMultipler, {2, 4}, "m/s");
    Asset<LootInfo> FIELD(lootInfo);

    bool isLootable = false, isOpening = false;
    Quat startRotation;
    double lastOpenedTime = -1;  // s; -1: never
    int lifeSoundID = ISoundManager::NoPlayback;
    ParentedVFXParameters lifeEffectParameters;

    PDOType GetPDOType() const override { return PDOType::Lootable; }

    void TogglePDO(bool status) override {
        HittablePseudoDynamicObject::TogglePDO(status);
        if (!status) return;
        startRotation = Pose().Rotation();
        isLootable = lastOpenedTime < 0 || GetTime().Now() - lastOpenedTime >= lootableCooldown;
        if (isLootable) StartLife();
        if (animator) animator->SetBool("Opened", !isLootable);
    }
    void StartLife() {
        if (!Neighbours().soundManager.IsPlaying(lifeSoundID)) {
            lifeSoundID = Neighbours().soundManager.Play(lootableSound, Owner());
        }
        lifeEffectParameters.Set(lootableEffect, &Owner());
        Neighbours().vfxManager.PlayEffect(lifeEffectParameters);
    }
    void EndLife() {
        Neighbours().soundManager.Stop(std::exchange(lifeSoundID, ISoundManager::NoPlayback));
        Neighbours().vfxManager.StopEffect(lifeEffectParameters);
    }

    void OnPDODestroy() override {
        if (!isLootable || isOpening) return;
        if (animator && openDelay > 0) animator->SetTrigger("Animate");
        isOpening = true;
        Start(Open());
    }
    Routine Open() {
        constexpr float TimePartForResetRotation = 0.5f;
        for (float passed = 0; passed < openDelay; passed += GetTime().Delta()) {
            const float share = passed / (openDelay * TimePartForResetRotation);
            if (resetRotationOnOpen) Pose().SetRotation(Slerp(Pose().Rotation(), startRotation, Clamp01(share)));
            co_await NextFrame();
        }
        if (resetRotationOnOpen) Pose().SetRotation(startRotation);
        DropLoot();
    }
    void DropLoot() {
        const PDONeighbours& neighbours = Neighbours();
        isOpening = isLootable = false;
        lastOpenedTime = GetTime().Now();
        neighbours.soundManager.Play(dropLootSound, Pose().Position());
        SimpleDirectedVFXParameters effect(dropLootEffect);
        effect.Set(Pose().Position(), Vec3::Up());
        neighbours.vfxManager.EmitEffect(effect);
        if (lootInfo) {
            const Vec3 place = Pose().ToWorld().Point(dropLootPointOffset);
            for (const Drop& drop : lootInfo->GetDropLoot(neighbours.random)) {
                const Vec3 way = neighbours.random.Direction() * pickupForceMultipler.Random(neighbours.random);
                neighbours.pickupManager.CreatePickupFlyOut(drop.LootType, drop.Amount, place, true,
                                                            {way.x, std::fabs(way.y), way.z},
                                                            FindComponent<Collider>(Owner()));
            }
        }
        EndLife();
        neighbours.receiver.OnPDOLooted();
    }

    void ResetPDO() override {
        EndLife();
        if (animator) animator->ResetTrigger("Animate");
        isOpening = false;
        HittablePseudoDynamicObject::ResetPDO();
    }
};

}  // namespace Vontra::Zan::Mission::PDOManager
