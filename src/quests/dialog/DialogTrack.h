#pragma once

#include "engine/base/Tracked.h"
#include "engine/cutscene/TrackOf.h"
#include "quests/dialog/ITimelineDialogController.h"

namespace Vontra::Zan::Mission::Dialog::Timeline {

struct ReplicaClip : CutsceneClip {
    int FIELD(replicaIndex, 0, "the line of the dialog", {0, 1000});
};

/// What is said in a cutscene.
class DialogTrack final : public TrackOf<ReplicaClip>, public Tracked {
    DECLARE_RECORD()

public:
    /// Whether a line shows, or one is to come.
    bool CanSkipReplica() const;
    void SkipReplica();

private:
    void OnPlay() override;
    void OnStop() override { ReplicaChanged(nullptr); }
    void OnClipStart(ReplicaClip& clip) override { ReplicaChanged(&clip); }
    void OnClipEnd(ReplicaClip& clip) override;

    void ReplicaChanged(const ReplicaClip* clip);
    /// The next one from now on, or null.
    const ReplicaClip* NextClip() const;

    Ref<ITimelineDialogController> controller;
    const ReplicaClip* current = nullptr;
};

}  // namespace Vontra::Zan::Mission::Dialog::Timeline
