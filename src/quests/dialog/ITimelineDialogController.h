#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Mission::Dialog {

struct CompleteDialog;

namespace Timeline {

class DialogTrack;

/// Shows the lines of a cutscene. It is a component of the object that plays it, or above.
class ITimelineDialogController {
public:
    static constexpr int NoReplica = -1;

    virtual ~ITimelineDialogController() = default;
    /// The track that lives as long as the cutscene's player.
    virtual void SetDialogTrack(DialogTrack& track) = 0;
    virtual const CompleteDialog* GetTargetDialog() const = 0;  ///< or null
    virtual void DialogReplicaChanged(int replicaIndex) = 0;
};

}  // namespace Timeline
}  // namespace Vontra::Zan::Mission::Dialog

namespace Vontra {
using Zan::Mission::Dialog::Timeline::DialogTrack;
using Zan::Mission::Dialog::Timeline::ITimelineDialogController;
}  // namespace Vontra
