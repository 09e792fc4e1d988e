#include <optional>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "npc/police/IPoliceManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/phone/IPlayerPhoneManager.h"
#include "quests/phone/IncomingCall.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/sound/ISoundManager.h"
#include "ui/hud/ICommonGameView.h"

namespace Vontra::Zan::Mission::PlayerPhone {

class PlayerPhoneManager final : public Component, public virtual IPlayerPhoneManager {
    COMPONENT()

    bool FIELD(phoneDisabled);
    float FIELD(phoneCallingTime, 20, "s");
    float FIELD(phoneRingingPause, 3, "s");  ///< 0: it makes no sound
    float FIELD(delayBetweenCalls, 120, "s");
    float FIELD(minDistanceToCaller, 80, "m");
    float FIELD(timer, 30, "s");            ///< until the next call can come
    float FIELD(pauseAfterQuest, 12, "s");  ///< or after his death

    Inject<IQuestManager> questManager;
    Inject<ICommonGameView> commonGameView;
    Inject<ISoundManager> soundManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPoliceManager> policeManager;

    std::optional<IncomingCall> currentCall;
    float callingTimer = 0;  // s, until he who calls gives up
    float ringingPause = 0;  // s
    float cardPause = 0;     // s, for which it still waits

    bool IsBusy() const { return questManager->IsQuestActive() || !playerManager->IsAlive(); }
    bool CanCall(Vec3 callerPosition) const override {
        if (phoneDisabled || timer > 0 || currentCall || IsBusy() || commonGameView->IsOfferOpened()) return false;
        if (policeManager->CurrentCriminalStars() > 0) return false;  // he has other worries
        return Distance(playerManager->GetPlayerPosition(), callerPosition) >= minDistanceToCaller;
    }
    void CallToPlayer(IncomingCall call) override {
        if (!CanCall(call.CallerPosition)) return;
        commonGameView->OpenPhonePanel(call.Icon, call.Message);
        currentCall = std::move(call);
        callingTimer = phoneCallingTime;
        ringingPause = phoneRingingPause;
    }

    void AnswerCall() override { HangUp(&IncomingCall::ConfirmAction); }
    void CancelIncomingCall() override { HangUp(&IncomingCall::CancelAction); }
    void HangUp(std::function<void()> IncomingCall::*action) {
        if (!currentCall) return;
        const IncomingCall call = *std::exchange(currentCall, {});
        commonGameView->ClosePhonePanel();
        timer = delayBetweenCalls;
        if (call.*action) (call.*action)();
    }

    void OnFrame() override {
        const float time = GetTime().Delta();
        if (!currentCall) {
            timer = Max(timer - time, IsBusy() ? pauseAfterQuest : 0);
            return;
        }
        if (IsBusy()) return CancelIncomingCall();
        constexpr float PauseAfterCard = 0.5f;  // s: both are answered by the same keys
        if (commonGameView->IsOfferOpened()) cardPause = PauseAfterCard;
        if (cardPause > 0) {  // it rings on once he has read that
            cardPause -= time;
            return;
        }
        if (!commonGameView->IsPhonePanelOpened())
            commonGameView->OpenPhonePanel(currentCall->Icon, currentCall->Message);
        callingTimer -= time;
        Ring(time);
        if (callingTimer <= 0) CancelIncomingCall();
    }
    void Ring(float time) {
        if (ringingPause <= 0 || (ringingPause -= time) > 0) return;
        soundManager->Play("Quest/Phone");
        ringingPause = phoneRingingPause;
    }
};

}  // namespace Vontra::Zan::Mission::PlayerPhone
