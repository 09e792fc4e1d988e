#include "quests/dialog/CompleteDialog.h"
#include "quests/dialog/IDialogView.h"
#include "quests/helpers/QuestAdsHelper.h"
#include "quests/helpers/QuestNpcHelper.h"
#include "quests/helpers/QuestPlayerHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/timescale/ITimeScaleManager.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Someone talks to him.
class ShowDialogTask final : public AbstractTask {
    COMPONENT()
    const CompleteDialog* FIELD(dialog);

    Inject<ICanvasManager> canvasManager;
    Inject<IDialogView> dialogView;
    Inject<ITimeScaleManager> timeScaleManager;

    enum class Talk { ToCome, Begun, Over } talk = Talk::ToCome;
    double setUpTime = 0;  // s of game time

    void SetUpTask() override {
        talk = Talk::ToCome;
        setUpTime = GetTime().Now();
        if (!dialog) FinishTask();
    }
    /// Not before the first frame: what he has just got into opens a screen of its own until then. Nor while he is in
    /// the menu, which would lie over it, or while someone falls or he has no firm stand: they would stay like that as
    /// long as they talk.
    void UpdateProcess() override {
        if (talk == Talk::ToCome) {
            if (canvasManager->IsInGlobalView() || QuestReferences->NpcHelper->IsSomeoneFalling()) return;
            QuestReferences->PlayerHelper->GetOffBoard();
            constexpr double Patience = 2;  // s, with who swims or flies on and on
            if (!QuestReferences->PlayerHelper->IsSteady(GetTime().Now() > setUpTime + Patience)) return;
            talk = Talk::Begun;
            QuestReferences->PlayerHelper->StandUpright();
            dialogView->OpenWithDialog(*dialog, [self = Ref<ShowDialogTask>(this)] {
                if (self) self->End();
            });
        } else if (talk == Talk::Over && !timeScaleManager->IsPause()) {
            FinishTask();
        }
    }
    void QuestFinished(bool) override {
        if (std::exchange(talk, Talk::Over) == Talk::Begun) dialogView->CloseAndReturn();
    }
    bool LeadsOn() const override { return true; }
    bool TurnsView() const override { return talk == Talk::Over; }
    void End() {
        if (std::exchange(talk, Talk::Over) == Talk::Begun) QuestReferences->AdsHelper->ShowInterstitial(false);
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
