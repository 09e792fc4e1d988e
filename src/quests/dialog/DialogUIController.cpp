#include <algorithm>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/camera/behaviour/ICameraBehaviour.h"
#include "core/Manager.h"
#include "npc/boss/IBossManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "quests/actors/IQuestActorPosture.h"
#include "quests/dialog/CompleteDialog.h"
#include "quests/dialog/IDialogUIController.h"
#include "quests/dialog/IDialogView.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/items/ClothesInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "ui/hud/ICommonGameView.h"
#include "vehicles/air/IAircraftPlayerActor.h"

namespace Vontra::Zan::Mission::Dialog {

namespace {

constexpr const char* PlayerNameKey = "PlayerName";

struct ActorIconByName {
    std::string FIELD(NameKey, "", "Text");
    std::string FIELD(Icon, "", "Drawing");
};
struct PlayerIconByCustomization {
    CustomizationType FIELD_AS(Customization, "CustomizationType");
    std::string FIELD(Icon, "", "Drawing");
};

}  // namespace

class DialogUIController final : public BaseUIController, public virtual IDialogUIController, public ITimeScaleChanger {
    COMPONENT()

    Ref<Object> FIELD(dummyCameraFollowTarget);
    std::vector<ActorIconByName> FIELD(actorIconByNames);
    std::vector<PlayerIconByCustomization> FIELD(playerIconByCustomizations);

    Inject<IDialogView> dialogView;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICommonGameView> commonGameView;
    Inject<ILocalizationManager> localizationManager;
    Inject<ICameraManager> cameraManager;
    Inject<IBossManager> bossManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPlayerManager> playerManager;
    Inject<IQuestManager> questManager;
    Inject<IQuestActorPosture> questActorPosture;
    Inject<IPreferenceManager> preferenceManager;

    const CompleteDialog* currentDialog = nullptr;  // null: nobody talks
    size_t currentReplicaIndex = 0;
    Action<void()> currentCallback;
    std::string lastCameraMode, lastCameraConfig;
    Ref<Object> lastCameraTarget;
    Vec3 lastView;
    std::optional<Quat> lastHeading;  // of the player; none: he hasn't turned

    void ShowDialog(const CompleteDialog& dialog, Action<void()> actionAfterFinish) override {
        currentDialog = &dialog;
        currentCallback = std::move(actionAfterFinish);
        currentReplicaIndex = 0;
        const ICameraBehaviour& mode = *cameraManager->GetCurrentMode();
        lastCameraMode = mode.GetName();
        lastCameraConfig = mode.GetCurrentConfig();
        lastCameraTarget = cameraManager->GetFollowTarget();
        lastView = cameraManager->GetGameCameraForward();
        timeScaleManager->Pause(*this);
        commonGameView->Close();
        TurnToSpeaker();
        ShowReplica();
    }
    /// Else he might turn his back on whom he talks to, and both would show in one picture.
    void TurnToSpeaker() {
        if (!IsOnFoot()) return;
        for (const DialogReplica& each : currentDialog->Replics) {
            const std::optional<Spot> speaker = FindSpeaker(each);
            if (!speaker || each.SpeakerNameKey == PlayerNameKey) continue;
            constexpr float TooNear = 1.5f;  // m: that one would stand before the camera
            const Vec3 way = (speaker->position - currentActorProcessor->GetPlayerPosition()).Flat();
            if (way.Length() < TooNear) return;
            lastHeading = currentActorProcessor->GetPlayerRotation();
            return TurnPlayer(Quat::Look(way));
        }
    }
    void TurnPlayer(Quat heading) const {
        playerManager->GetCurrentPlayerPresenter().GetTransform().Pose().SetRotation(heading);
    }
    void ShowReplica() {
        const DialogReplica& replica = currentDialog->Replics[currentReplicaIndex];
        dialogView->ShowReplica(localizationManager->Translate(replica.SpeakerNameKey),
                                localizationManager->Translate(replica.ReplicaKey),
                                GetActorIconByNameKey(replica.SpeakerNameKey));
        const std::optional<Spot> beside = FindSpeaker(replica);
        dialogView->TogglePhoneIcon(!beside && replica.Speaker != SpeakerType::Player);
        // A giant whom he fights, or has just beaten.
        const bool isBeforeHim = replica.Speaker == SpeakerType::Player && replica.SpeakerNameKey != PlayerNameKey;
        const auto giant =
            isBeforeHim ? bossManager->GetNearestFace(currentActorProcessor->GetPlayerPosition()) : std::nullopt;
        if (beside) {
            Film(*beside);
        } else if (giant) {
            FilmFace(giant->place, Tilted(giant->front, 0.5f), giant->size);
        } else if (isBeforeHim) {
            FilmTheGame();  // from near one would see the face of him who listens
        } else {
            FilmPlayer();
        }
    }
    /// Whoever stands near the player.
    std::optional<Spot> FindSpeaker(const DialogReplica& replica) const {
        Spot speaker = replica.SpeakerPosition;
        if (replica.Speaker == SpeakerType::QuestActor) {
            const int index = replica.QuestActorIndex;
            if (!questManager->IsQuestActorAllRight(index)) return {};
            const Vec3 stoop = questActorPosture->GetQuestActorStoop(index);
            speaker = {questManager->GetQuestActorPosition(index) + stoop, questManager->GetQuestActorRotation(index)};
            constexpr float FromBelow = 1.5f;  // who cowers looks to the ground
            if (stoop != Vec3()) speaker.rotation = Tilted(speaker.rotation * Vec3::Forward(), FromBelow);
        } else if (replica.Speaker != SpeakerType::StaticPoint) {
            return {};
        }
        const float distance = Distance(speaker.position, currentActorProcessor->GetPlayerPosition());
        return distance <= replica.PhoneActivationDistance ? std::optional(speaker) : std::nullopt;
    }
    void Film(const Spot& speaker, float size = 1) {
        dummyCameraFollowTarget->Pose().SetPose(speaker.position, speaker.rotation);
        dummyCameraFollowTarget->Pose().SetLocalScale(Vec3::One() * size);
        if (cameraManager->GetCurrentMode()->GetName() == CameraBehaviourNames::DialogCameraName) return;
        cameraManager->SetMode(CameraBehaviourNames::DialogCameraName);
        cameraManager->SetFollowTarget(dummyCameraFollowTarget.Get(), false);
    }
    bool IsOnFoot() const { return dynamic_cast<IDefaultPlayerActor*>(currentActorProcessor->GetCurrentActor()); }
    /// Who doesn't stand is filmed wherever his face is: he may swim or hover. Who drives shows through his windscreen.
    void FilmPlayer() {
        constexpr float DistanceToDriver = 3;  // m
        const Quat rotation = currentActorProcessor->GetPlayerRotation();
        if (IsOnFoot()) return Film({currentActorProcessor->GetPlayerPosition(), rotation});
        if (dynamic_cast<IAircraftPlayerActor*>(currentActorProcessor->GetCurrentActor()))
            return FilmTheGame();  // its wing would hide him
        const Vec3 face = playerManager->GetCurrentPlayerPresenter().GetBodyPart(HumanBone::Head)->Pose().Position();
        if (!currentActorProcessor->IsCurrentActorHasVehicle()) return FilmFace(face, rotation);
        FilmFace(face, Tilted(rotation * Vec3::Forward(), 0.2f), DistanceToDriver);
    }
    /// Of who is to be filmed: with 0 from above, as people are, with 0.5 straight from the front.
    static Quat Tilted(Vec3 front, float down) { return Quat::Look(front - Vec3::Up() * down); }
    void FilmFace(Vec3 face, Quat rotation, float size = 1) {
        constexpr float Height = 1.5f;  // m, of who stands
        Film({face - Vec3::Up() * Height * size, rotation}, size);
    }
    void FilmTheGame() {
        if (cameraManager->GetCurrentMode()->GetName() != CameraBehaviourNames::DialogCameraName) return;
        cameraManager->SetMode(lastCameraMode, lastCameraConfig);
        cameraManager->SetFollowTarget(lastCameraTarget.Get(), false);
    }

    void OnContinueClick() override {
        if (!currentDialog) return;
        if (++currentReplicaIndex < currentDialog->Replics.size()) return ShowReplica();
        OnExitClick();
    }
    void OnExitClick() override {
        if (!currentDialog) return;
        currentDialog = nullptr;
        dialogView->CloseAndReturn();
        End();
    }
    /// Another screen has taken its place: the talk is over, too.
    void OnClose() override {
        BaseUIController::OnClose();
        if (std::exchange(currentDialog, nullptr)) End();
    }
    void End() {
        if (lastHeading) TurnPlayer(*std::exchange(lastHeading, {}));
        commonGameView->Open();
        timeScaleManager->Resume(*this);
        FilmTheGame();
        LookAhead();
        std::exchange(currentCallback, {})();  // it may begin the next one
    }

    /// The quest may have taken him elsewhere right before the talk. Who drives looks, and aims, where he did.
    void LookAhead() {
        if (currentActorProcessor->IsCurrentActorHasVehicle())
            return cameraManager->FocusOnTarget({.TargetDirection = lastView});
        constexpr float Turn = 0.3f, Stay = 0.1f;  // s, while the camera comes back from the talk
        cameraManager->FocusOnTarget({
            .TargetDirection = currentActorProcessor->GetPlayerRotation() * Vec3::Forward(),
            .TransferTime = Turn,
            .FocusTime = Stay,
        });
    }

    std::string GetActorIconByNameKey(const std::string& nameKey) const override {
        if (nameKey == PlayerNameKey) {
            const auto look = preferenceManager->LoadValue("PersType", CustomizationType::Default);
            const auto own =
                std::ranges::find(playerIconByCustomizations, look, &PlayerIconByCustomization::Customization);
            if (own != playerIconByCustomizations.end()) return own->Icon;
        }
        const auto found = std::ranges::find(actorIconByNames, nameKey, &ActorIconByName::NameKey);
        return found == actorIconByNames.end() ? "" : found->Icon;
    }
};

}  // namespace Vontra::Zan::Mission::Dialog
