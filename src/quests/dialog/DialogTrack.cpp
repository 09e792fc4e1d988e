#include "quests/dialog/DialogTrack.h"

#include "engine/cutscene/CutscenePlayer.h"
#include "engine/objects/Search.h"
#include "quests/dialog/CompleteDialog.h"

namespace Vontra::Zan::Mission::Dialog::Timeline {

DEFINE_RECORD(DialogTrack)

void DialogTrack::OnPlay() {
    for (const Object* each = &Player().Owner(); each && !controller; each = each->Parent()) {
        controller = FindComponent<ITimelineDialogController>(*each);
    }
    if (controller) controller->SetDialogTrack(*this);
}

/// The end of an earlier one leaves the later one on the screen.
void DialogTrack::OnClipEnd(ReplicaClip& clip) {
    if (&clip == current) ReplicaChanged(nullptr);
}

void DialogTrack::ReplicaChanged(const ReplicaClip* clip) {
    current = clip;
    if (!controller) return;
    const CompleteDialog* const dialog = controller->GetTargetDialog();
    const int index = clip ? clip->replicaIndex : ITimelineDialogController::NoReplica;
    const bool isThere = dialog && index < static_cast<int>(dialog->Replics.size());
    controller->DialogReplicaChanged(isThere ? index : ITimelineDialogController::NoReplica);
}

const ReplicaClip* DialogTrack::NextClip() const {
    const ReplicaClip* next = nullptr;
    for (const ReplicaClip& each : Clips()) {
        if (each.start > Player().Time() && (!next || each.start < next->start)) next = &each;
    }
    return next;
}

bool DialogTrack::CanSkipReplica() const { return current || NextClip(); }

void DialogTrack::SkipReplica() {
    const ReplicaClip* const next = current ? nullptr : NextClip();
    Player().SetTime(next ? next->start : current->End());
}

}  // namespace Vontra::Zan::Mission::Dialog::Timeline
