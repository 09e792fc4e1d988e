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
};

}  // namespace

}  // namespace engine
