#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/weapon/WeaponInfo.h"
#include "quests/helpers/QuestPlayerHelper.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/Quest.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "world/city/Spot.h"
#include "world/sectormanager/ISectorManager.h"

// What the quest does to the player himself.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

class AddQuestWeaponTask final : public AbstractTask {
    COMPONENT()
    std::vector<QuestWeaponStuff> FIELD(weapons);
    int FIELD(selectIndex);

    void SetUpTask() override {
        QuestReferences->PlayerHelper->EquipQuestWeapons(weapons, selectIndex);
        FinishTask();
    }
};

/// The one that the quest wants to sell him.
class AddTryWeaponTask final : public AbstractTask {
    COMPONENT()
    void SetUpTask() override {
        const std::string weapon = QuestReferences->QuestManagerInstance->GetCurrentQuest()->GetOfferedWeapon();
        QuestReferences->PlayerHelper->EquipQuestWeapon({weapon, true, true});
        FinishTask();
    }
};

class RemoveQuestWeaponTask final : public AbstractTask {
    COMPONENT()
    void SetUpTask() override {
        QuestReferences->PlayerHelper->UnequipQuestWeapon();
        FinishTask();
    }
};

class SwitchWeaponTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(switchOnlyIsWeaponSelected, "", "Weapon");  // empty: always

    Inject<IInventoryManager> inventoryManager;

    void SetUpTask() override {
        const WeaponInfo* const current = inventoryManager->GetCurrentWeaponInfo();
        if (switchOnlyIsWeaponSelected.empty() || (current && current->GetName() == switchOnlyIsWeaponSelected))
            inventoryManager->SwitchWeapon(true);
        FinishTask();
    }
};

/// Until he begins to load his weapon.
class ReloadTask final : public AbstractTask {
    COMPONENT()
    Inject<IInventoryManager> inventoryManager;

    ListenerOf<InventoryEventParametrs> Listener() { return On<&ReloadTask::OnReload>(this); }
    void SetUpTask() override { inventoryManager->AddListener<StartReloadEvent>(Listener()); }
    void OnReload() {
        inventoryManager->RemoveListener<StartReloadEvent>(Listener());
        FinishTask();
    }
    void QuestFinished(bool) override { inventoryManager->RemoveListener<StartReloadEvent>(Listener()); }
};

class SetPlayerFreezeHPTask final : public AbstractTask {
    COMPONENT()
    bool FIELD(isFreeze);

    void SetUpTask() override {
        QuestReferences->PlayerHelper->ChangeFreezeHpPoints(isFreeze);
        FinishTask();
    }
};

/// If he can't go there, the quest is lost.
class TeleportPlayerToPositionTask final : public AbstractTask {
    COMPONENT()
    Spot FIELD(teleportPosition);
    bool FIELD(forceTeleport);

    Inject<ISectorManager> sectorManager;

    void SetUpTask() override {
        const auto& [position, rotation] = teleportPosition;
        if (!QuestReferences->PlayerHelper->TeleportPlayer(position, rotation, forceTeleport))
            return QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::Other);
        sectorManager->UpdateActiveSectorsNow();  // who waits there for him may be the next to talk
        FinishTask();
    }
};

/// Turns his view to where this stands.
class LookOnPointTask final : public AbstractTask {
    COMPONENT()
    float FIELD(TransferTime, 0, "s", {0, 60});
    float FIELD(FocusTime, 0, "s", {0, 60});
    bool FIELD(ReturnDirectionAfterFocus);

    Inject<ICameraManager> cameraManager;

    void SetUpTask() override {
        cameraManager->FocusOnTarget({&Owner(), {}, TransferTime, FocusTime, ReturnDirectionAfterFocus});
        FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
