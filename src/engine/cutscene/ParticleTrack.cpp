#include "engine/cutscene/TrackOf.h"
#include "engine/objects/Search.h"
#include "engine/render/particles/ParticleEmitter.h"

namespace engine {

namespace {

/// All emitters at and below its target throw out particles while a clip runs. Over a game that is paused they have to
/// be `unscaled`.
class ParticleTrack final : public TrackOf<CutsceneClip> {
    RECORD()

    void OnClipStart(CutsceneClip&) override {
        if (Target()) ForEachComponent<ParticleEmitter>(*Target(), Inactive::Skipped, [](auto& each) { each.Play(); });
    }
    void OnClipEnd(CutsceneClip&) override {
        if (Target()) ForEachComponent<ParticleEmitter>(*Target(), Inactive::Skipped, [](auto& each) { each.Stop(); });
    }
    void OnJump() override {
        if (!Target()) return;
        ForEachComponent<ParticleEmitter>(*Target(), Inactive::Skipped, [](auto& each) {
            if (!each.HasParticles()) return;
            each.SetEnabled(false);  // its particles go with it
            each.SetEnabled(true);
        });
    }
};

}  // namespace

}  // namespace engine
