#pragma once

#include "core/Manager.h"
#include "engine/cutscene/CutscenePlayer.h"

namespace Vontra::Zan::Mission::CutsceneUI {
class ICutsceneUIController;
}

namespace Vontra::Zan::Mission::Metro {

/// Plays one cutscene wherever it is wanted. After a moment it can be skipped.
class TimelineController final : public Component {
    COMPONENT()
    Ref<CutscenePlayer> FIELD(playableDirector);

public:
    /// `onStop` is called when it has ended or was skipped.
    void StartCutScene(CutsceneUI::ICutsceneUIController& controller, const Transform& place, Action<void()> onStop);
    /// Ends it, if it runs, and calls nobody.
    void Abandon();

private:
    static constexpr float TimeForSkip = 2;  // s

    void OnFrame() override;
    void StopCutScene();

    Ref<CutsceneUI::ICutsceneUIController> cutsceneUiController;
    Action<void()> stopped;
    double activateTime = 0;  // s, unscaled
    bool isActive = false;
    bool canBeSkipped = false;  // the button for that is there
};

}  // namespace Vontra::Zan::Mission::Metro
