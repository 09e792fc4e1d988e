#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "engine/audio/AudioListener.h"
#include "engine/cutscene/CutscenePlayer.h"
#include "engine/physics/Body.h"
#include "engine/render/camera/Camera.h"
#include "market/preview/ShopMannequin.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "progression/buildings/IBuildingManager.h"
#include "quests/cutsceneui/ICutsceneUIController.h"
#include "quests/dialog/CompleteDialog.h"
#include "quests/dialog/DialogTrack.h"
#include "quests/helpers/QuestPlayerHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "world/city/Spot.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Plays a film at its place in the city. It has a camera with a listener, and the player's figure if he is in it.
class TimelineTask final : public AbstractTask, public ITimeScaleChanger, public ITimelineDialogController {
    COMPONENT()
    Template FIELD(film);
    float FIELD(timeForSkip, 2, "s", {0, 1e3});  // until he can skip it
    bool FIELD(needPause);
    bool FIELD(canSkipDialog, true);  // line by line
    const CompleteDialog* FIELD(dialogInTimeline);
    std::vector<std::string> FIELD(hideBuildingsInCutscene, {}, "BuildingName");
    bool FIELD(teleportPlayerToMannequinLastPoint);  // he stands there afterwards
    bool FIELD(lookCameraOnPlayerBack, true);

    Inject<IBuildingManager> buildingManager;
    Inject<ICameraManager> cameraManager;
    Inject<ICutsceneUIController> cutsceneUiController;
    Inject<IPlayerManager> playerManager;
    Inject<ISectorManager> sectorManager;
    Inject<ISoundManager> soundManager;
    Inject<ITimeScaleManager> timeScaleManager;

    Ref<CutscenePlayer> player;  // null: nothing plays
    Ref<engine::Camera> camera;
    Ref<ShopMannequin> mannequin;
    Ref<DialogTrack> dialogTrack;
    Ref<Body> heldBody;       // the player's
    double activateTime = 0;  // unscaled
    int firstFrame = 0;       // in which the film hasn't placed its camera yet
    bool timelineEnded = false;

    void SetUpTask() override {
        Object& stage = film.Copy(Owner());
        stage.Pose().SetPose({}, {});  // its things have their places in the city
        stage.SetActive(true);
        CutscenePlayer* const found = FindComponent<CutscenePlayer>(stage);
        camera = FindComponentBelow<engine::Camera>(stage, Inactive::Included);
        if (!found || !camera) throw std::runtime_error(film.Name() + " has no CutscenePlayer, or no camera");
        player = found;
        camera->SetEnabled(false);
        mannequin = FindComponentBelow<ShopMannequin>(stage, Inactive::Included);
        if (mannequin) {
            mannequin->Init();
            mannequin->DressAsPlayer(false);
            playerManager->GetCurrentPlayerPresenter().ToggleActiveModel(false);
            HoldPlayer();
        }
        ToggleBuildings(false);
        timelineEnded = false;
        player->stopped.Listen(*this, [this] { timelineEnded = true; });
        player->Play();
        sectorManager->AddAdditionalTrackTransform(camera->Owner());
        soundManager->SetCustomAudioListener(FindComponent<AudioListener>(camera->Owner()));
        activateTime = GetTime().UnscaledNow();
        firstFrame = GetTime().Frame();
        if (needPause) timeScaleManager->Pause(*this);
        cutsceneUiController->HideUi();
    }
    void UpdateProcess() override {
        if (!player) return;
        if (mannequin) HoldPlayer();
        if (GetTime().Frame() > firstFrame) camera->SetEnabled(true);
        if (timelineEnded) return Stop();
        if (GetTime().UnscaledNow() < activateTime + timeForSkip) return;
        cutsceneUiController->ActivateSkipButton([self = Ref<TimelineTask>(this)] {
            if (self) self->Skip();
        });
    }
    /// Hidden, he has nothing to touch the ground with: on his board, or from the air, he would fall through it.
    void HoldPlayer() {
        Body* const body = playerManager->GetCurrentPlayerPresenter().GetRigidbody();
        if (needPause || !body || body->IsKinematic() || IsPartOfSomething(*body)) return;
        body->SetKinematic(true);
        heldBody = body;
    }
    void ReleasePlayer() {
        if (heldBody && !IsPartOfSomething(*heldBody)) heldBody->SetKinematic(false);
        heldBody = {};
    }
    /// He sits in a car, also if he was only on his way to it when the film began; or he lies limp.
    static bool IsPartOfSomething(const Body& body) { return body.Owner().Parent(); }

    void Skip() {
        if (canSkipDialog && dialogTrack && dialogTrack->CanSkipReplica()) {
            dialogTrack->SkipReplica();
        } else {
            Stop();
        }
    }

    void Stop() {
        if (!player) return;
        const std::optional<Spot> last =
            mannequin ? std::optional(Spot{mannequin->Pose().Position(), mannequin->Pose().Rotation()}) : std::nullopt;
        CleanUp();
        if (last && teleportPlayerToMannequinLastPoint) {
            QuestReferences->PlayerHelper->PutOnFoot();
            playerManager->TeleportPlayer(last->position, last->rotation, true);
        }
        if (lookCameraOnPlayerBack) {
            const Object& body = playerManager->GetCurrentPlayerPresenter().GetTransform();
            cameraManager->FocusOnTarget({.TargetDirection = body.Pose().Forward()});
        }
        FinishTask();
    }
    void QuestFinished(bool) override {
        if (player) CleanUp();
    }
    /// All is as before, but for where he stands.
    void CleanUp() {
        Object& stage = player->Owner();
        sectorManager->RemoveAdditionalTrackTransform(camera->Owner());
        soundManager->ResetToDefaultAudioListener();
        if (mannequin) {
            mannequin->DeInit();
            playerManager->GetCurrentPlayerPresenter().ToggleActiveModel(true);
            ReleasePlayer();
        }
        ToggleBuildings(true);
        player = {};
        dialogTrack = {};
        stage.Destroy();
        if (needPause) timeScaleManager->Resume(*this);
        cutsceneUiController->UnHideUi();
    }
    void ToggleBuildings(bool state) {
        for (const std::string& each : hideBuildingsInCutscene) buildingManager->ToggleBuilding(each, state);
    }

    void SetDialogTrack(DialogTrack& track) override { dialogTrack = &track; }
    const CompleteDialog* GetTargetDialog() const override { return dialogInTimeline; }
    void DialogReplicaChanged(int replicaIndex) override {
        if (!player) return;
        if (replicaIndex == NoReplica) {
            cutsceneUiController->DisableDialog();
        } else {
            cutsceneUiController->ShowReplicaFromDialog(*dialogInTimeline, replicaIndex);
        }
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
