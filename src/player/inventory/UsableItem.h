#pragma once

#include "core/Manager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/sound/ISoundManager.h"
#include "services/storage/IStorageManager.h"
#include "services/vfx/IVFXManager.h"

namespace Vontra::Zan::Mission::Inventory {

struct UsableItemSettings {
    std::string FIELD(itemType, "", "Item");
    std::string FIELD(useSound, "None", "SoundTypes");
    std::string FIELD(visualEffect, "None", "VisualEffect");
    float FIELD(ValueProcentForAuto, 0.3f, "of the most there can be",
                {-1, 1});  ///< from here down it is used by itself; below 0: never
    float FIELD(restoreProcent, 0.5f, "of the most there can be", {0, 1});
};

/// Something to use up that does the player good, now or when he needs it.
class BaseUsableItem : public Tracked {
public:
    void Init(const UsableItemSettings& newSettings);

    int GetItemCount() const { return itemCount; }
    bool IsAutoUseEnabled() const { return canAutoUse; }
    void UseItem();
    /// Each frame: uses it when it is time.
    void ProcessUpdate();

protected:
    ~BaseUsableItem() = default;

    struct Level {
        float now = 0, most = 0;
    };
    virtual bool CanUse() const = 0;
    virtual Level Need() const = 0;  ///< what it fills up
    virtual void Restore(float amount) = 0;
    virtual AchievementType Achievement() const = 0;

    Inject<IPlayerManager> playerManager;

private:
    void OnCountChanged(const StorageEventParametrs& parameters);
    void RefreshCanAutoUse();

    Inject<IStorageManager> storageManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IAchievementManager> achievementManager;

    const UsableItemSettings* settings = nullptr;
    int itemCount = 0;
    bool canAutoUse = false;
    ParentedVFXParameters vfxParams;
};

class UsableMedKit final : public BaseUsableItem {
    bool CanUse() const override;
    Level Need() const override { return {playerManager->GetPlayerHP(), playerManager->GetPlayerMaxHP()}; }
    void Restore(float amount) override { playerManager->HealPlayer(amount); }
    AchievementType Achievement() const override { return AchievementType::UseMedKit; }
};

class UsableArmor final : public BaseUsableItem {
    bool CanUse() const override { return playerManager->IsAlive(); }
    Level Need() const override { return {playerManager->GetPlayerArmor(), playerManager->GetPlayerMaxArmor()}; }
    void Restore(float amount) override { playerManager->AddArmor(amount); }
    AchievementType Achievement() const override { return AchievementType::UseArmorKit; }
};

/// For the vehicle that he is in.
class UsableRepairKit final : public BaseUsableItem {
    bool CanUse() const override;
    Level Need() const override;
    void Restore(float amount) override;
    AchievementType Achievement() const override { return AchievementType::UseRepairKit; }

    Inject<ICurrentActorProcessor> currentActorProcessor;
};

}  // namespace Vontra::Zan::Mission::Inventory
