#include "engine/base/Log.h"
#include "engine/math/Random.h"
#include "engine/objects/World.h"
#include "engine/platform/device/Device.h"
#include "npc/police/IPoliceManager.h"
#include "player/input/IInputManager.h"
#include "quests/minigames/MiniGameActor.h"
#include "quests/minigames/atm/ATMObject.h"
#include "quests/minigames/atm/ATMSettings.h"
#include "quests/minigames/atm/IATMHackingActor.h"
#include "quests/minigames/atm/IATMHackingUIController.h"
#include "quests/minigames/atm/IATMHackingView.h"

namespace Vontra::Zan::Mission::MiniGame::ATMHacking {

/// The player leads a handle through a cash machine, before the time is up. To be caught is a crime.
class ATMHackingActor final : public MiniGameActor<ATMObject, ATMSettings>, public virtual IATMHackingActor {
    COMPONENT()

    Inject<IPoliceManager> policeManager;
    Inject<IInputManager> inputManager;
    Inject<IATMHackingView> atmHackingView;
    Inject<IATMHackingUIController> atmHackingUiController;
    Inject<Random> random;
    Inject<Device> device;

    float currentTime = 0;      // s that are left, unscaled
    bool freezeEffect = false;  // he was elsewhere: this frame doesn't count
    bool hasLine = false;

    void PostResolved() override {
        MiniGameActor::PostResolved();
        device->returnedSignal.Listen(*this, [this] { freezeEffect = true; });
    }

    void BeginGame() override {
        freezeEffect = false;
        currentTime = Settings().time;
        subscriptions.Subscribe(*inputManager, InputType::MiniGameEnd, On<&ATMHackingActor::OnLeave>(this));
        atmHackingUiController->SetTime(currentTime);
        atmHackingUiController->SetCriticalDistance(Settings().criticalDistance);
        const std::vector<Vec2> line = Settings().GetScheme(atmHackingView->Width(), atmHackingView->Height(), *random);
        hasLine = !line.empty();
        if (hasLine) atmHackingUiController->SetScheme(line);
        atmHackingView->Open();
    }
    void Stop() override {
        if (IsStopped()) return;
        MiniGameActor::Stop();
        atmHackingView->Close();
    }
    void TellLoss() override {
        MiniGameActor::TellLoss();
        policeManager->PlayerCreateCriminal(Criminal::ATMHacking, -1, playerManager->GetPlayerPosition());
    }
    void HackingViewClosedByInput() override { FailGame(false); }
    void OnLeave(float value) {
        if (value == 1) FailGame(false);
    }

    void ProcessUpdate() override {
        if (std::exchange(freezeEffect, false)) return;
        if (!hasLine) {
            LogError("there is no line through the cash machine: its scheme has no points");
            return FailGame(true);
        }
        currentTime -= GetTime().UnscaledDelta();
        if (currentTime < 0) return FailGame(false);
        atmHackingUiController->SetTime(currentTime);
        if (!atmHackingUiController->CheckDistance()) atmHackingUiController->ResetScheme();
        if (!atmHackingUiController->CheckDestination()) return;
        score += Settings().CalculateScore(currentTime / Settings().time);
        FinishGame();
    }
};

}  // namespace Vontra::Zan::Mission::MiniGame::ATMHacking
