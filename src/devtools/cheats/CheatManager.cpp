#include "core/Manager.h"
#include "devtools/cheats/DefaultCheatImplementation.h"
#include "devtools/cheats/ICheatManager.h"
#include "devtools/cheats/ReleaseCheatImplementation.h"
#include "engine/objects/Template.h"
#include "engine/platform/device/Device.h"
#include "services/loadscene/ILoadSceneManager.h"

namespace Vontra::Zan::Common::Cheat {

class CheatManager final : public Component, public virtual ICheatManager, public virtual IPostResolved {
    COMPONENT()

    LayerMask FIELD(teleportLayerMask);
    Template FIELD(debugFpsTemplate);
    Template FIELD(simpleProfilerTemplate);

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<Device> device;

    DefaultCheatImplementation working{teleportLayerMask};
    ReleaseCheatImplementation none;
    ICheatImplementation* cheats = &none;

    Ref<Object> overlay;  // that SelectFpsDebugMode has chosen

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&CheatManager::OnSceneLoad>(this));
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer) return;
        const SceneType type = parameters.sceneContainer->sceneType;
        if (type == SceneType::Location && device->isForDevelopers) cheats = &working;
        if (type == SceneType::SubLocation) working.LandAgain();
    }

    bool IsCheatActive() const override { return cheats->IsCheatActive(); }
    bool IsGameActive() const override { return loadSceneManager->IsAnyMissionSceneLoaded(); }

    void FreezeHp(bool isFreeze) override { cheats->FreezeHp(isFreeze); }
    void FreezeStamina(bool isFreeze) override { cheats->FreezeStamina(isFreeze); }
    void ToggleInfinityAmmo(bool status) override { cheats->ToggleInfinityAmmo(status); }
    void GiveMoney(int amount) override { cheats->GiveMoney(amount); }
    void GiveGems(int amount) override { cheats->GiveGems(amount); }
    void GiveSP(int amount) override { cheats->GiveSP(amount); }
    void AddLevelToAllMechanics() override { cheats->AddLevelToAllMechanics(); }
    void Teleport(Vec3 position) override { cheats->Teleport(position); }
    void CompleteQuest() override { cheats->CompleteQuest(); }
    void FailQuest() override { cheats->FailQuest(); }
    void ResetCriminalPoints() override { cheats->ResetCriminalPoints(); }
    void AddCriminalPoints() override { cheats->AddCriminalPoints(); }
    void ClaimAllAreas() override { cheats->ClaimAllAreas(); }
    void ClaimOneArea() override { cheats->ClaimOneArea(); }
    void GiveReputation(int amount) override { cheats->GiveReputation(amount); }
    void OpenConsole() override { cheats->OpenConsole(); }
    void ToggleGUIConsoleButton(bool state) override { cheats->ToggleGUIConsoleButton(state); }

    void SelectFpsDebugMode(int index) override {
        if (overlay) overlay->Destroy();
        overlay = nullptr;
        if (index == 1) overlay = &debugFpsTemplate.Copy(Owner());
        if (index == 2) overlay = &simpleProfilerTemplate.Copy(Owner());
    }
};

}  // namespace Vontra::Zan::Common::Cheat
