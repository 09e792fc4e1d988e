#include "devtools/cheats/ICheatManager.h"
#include "devtools/cheats/ICheatView.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/ReturnableView.h"
#include "services/panelmanager/Screen.h"
#include "world/map/MapCanvas.h"

namespace Vontra::Zan::Common::Cheat {

class CheatView final : public ReturnableView, public virtual ICheatView {
    COMPONENT()

    std::vector<Ref<Object>> FIELD(contentPanels);  ///< pages that are closed at first

    Ref<Object> PART(controls);
    Ref<Object> PART(mapPanel);
    Ref<MapCanvas> PART(mapCanvas);
    Ref<Toggle> PART(hpToggle);
    Ref<Toggle> PART(staminaToggle);
    Ref<Toggle> PART(infinityAmmoToggle);
    Ref<Button> PART(questCompleteButton);
    Ref<Button> PART(teleportButton);
    Ref<Button> PART(resetCopsButton);
    Ref<Button> PART(claimAllAreasButton);
    Ref<Button> PART(giveReputationButton);

    Inject<ICheatManager> cheatManager;
    Inject<IMapManager> mapManager;
    Inject<ICanvasManager> canvasManager;

    void Open() override {
        ReturnableView::Open();
        const std::initializer_list<Selectable*> missionOnly = {
            hpToggle.Get(),       staminaToggle.Get(),   infinityAmmoToggle.Get(),  questCompleteButton.Get(),
            teleportButton.Get(), resetCopsButton.Get(), claimAllAreasButton.Get(), giveReputationButton.Get()};
        for (Selectable* const each : missionOnly) each->SetInteractable(cheatManager->IsGameActive());
        for (const Ref<Object>& each : contentPanels) each->SetActive(false);
    }
    void Close() override {
        ReturnableView::Close();
        CloseMap();
    }
    void OnFocus() override {
        ReturnableView::OnFocus();
        if (!mapPanel->IsActive()) mapCanvas->OnFocusLost();  // the map is filmed only while its page is open
    }

    void HANDLER(FreezeHPValueChanged)(bool value) { cheatManager->FreezeHp(value); }
    void HANDLER(FreezeStaminaValueChanged)(bool value) { cheatManager->FreezeStamina(value); }
    void HANDLER(InfinityAmmoValueChanged)(bool status) { cheatManager->ToggleInfinityAmmo(status); }
    void HANDLER(GUIConsoleButtonValueChanged)(bool state) { cheatManager->ToggleGUIConsoleButton(state); }
    void HANDLER(ConsoleClick)() { cheatManager->OpenConsole(); }
    void HANDLER(OverlaysClick)() {
        for (const Ref<Object>& each : contentPanels) each->SetActive(!each->IsActive());
    }
    void HANDLER(SelectFpsDebugMode)(int index) { cheatManager->SelectFpsDebugMode(index); }

    void HANDLER(GiveMoneyClicked)(int amount) { cheatManager->GiveMoney(amount); }
    void HANDLER(GiveGemsClicked)(int amount) { cheatManager->GiveGems(amount); }
    void HANDLER(GiveSPClicked)(int amount) { cheatManager->GiveSP(amount); }
    void HANDLER(GiveReputationClick)(int amount) { cheatManager->GiveReputation(amount); }
    void HANDLER(UpgradeMechanicsClick)() { cheatManager->AddLevelToAllMechanics(); }

    void HANDLER(QuestCompleteClicked)() {
        canvasManager->OpenSceneView();
        cheatManager->CompleteQuest();
    }
    void HANDLER(QuestFailClicked)() {
        canvasManager->OpenSceneView();
        cheatManager->FailQuest();
    }
    void HANDLER(AddCopStarClicked)() { cheatManager->AddCriminalPoints(); }
    void HANDLER(ResetCopsClicked)() { cheatManager->ResetCriminalPoints(); }
    void HANDLER(ClaimOneAreaClick)() { cheatManager->ClaimOneArea(); }
    void HANDLER(ClaimAllAreasClick)() { cheatManager->ClaimAllAreas(); }

    void HANDLER(OpenTeleportPanelClicked)() {
        controls->SetActive(false);  // keys move the map now
        mapPanel->SetActive(true);
        mapCanvas->OnFocus();
    }
    void HANDLER(DoTeleportClicked)() {
        constexpr Vec3 middle(0.5f, 0.5f, 0.5f);
        cheatManager->Teleport(mapManager->MapViewportToWorldXZ(middle));
        canvasManager->OpenSceneView();
    }
    void HANDLER(CacnelTeleportClicked)() {
        CloseMap();
        teleportButton->TakeFocus();
    }
    void CloseMap() {
        mapCanvas->OnFocusLost();
        mapPanel->SetActive(false);
        controls->SetActive(true);
    }
};

}  // namespace Vontra::Zan::Common::Cheat
