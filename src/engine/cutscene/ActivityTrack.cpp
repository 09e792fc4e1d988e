#include "engine/cutscene/CutsceneTrack.h"

namespace engine {

namespace {

/// An object that is there only during its clips. Afterwards it is as it was before the cutscene.
class ActivityTrack final : public CutsceneTrack {
    RECORD()
    std::vector<CutsceneClip> FIELD(clips);

    bool wasActive = false;

    float End() const override { return EndOfAll(clips); }
    void OnPlay() override { wasActive = Target() && Target()->IsActive(); }
    void OnStop() override {
        if (Target()) Target()->SetActive(wasActive);
    }
    void Advance(const CutsceneSpan& span) override {
        bool isActive = false;
        for (const CutsceneClip& clip : clips) isActive |= clip.start <= span.to && span.to <= clip.End();
        if (Target()) Target()->SetActive(isActive);
    }
};

}  // namespace

}  // namespace engine
