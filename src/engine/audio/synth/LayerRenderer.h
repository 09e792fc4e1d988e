#pragma once

#include "engine/audio/synth/ColouredNoise.h"
#include "engine/audio/synth/Filter.h"
#include "engine/audio/synth/Strokes.h"
#include "engine/audio/synth/Swing.h"

namespace engine {

/// How a layer is played this time.
struct Strike {
    float pitch = 1;       ///< factor
    float brightness = 1;  ///< factor of its filters
    float hold = 0;        ///< s until the note ends; 0: it rings as long as the layer likes
    uint32_t seed = 0;
};

/// Makes the samples of one layer.
class LayerRenderer {
public:
    /// In a loop, a layer without an end of its own fills it and continues into its own start.
    LayerRenderer(const SoundLayer& layer, const Strike& strike, int loopFrames);

    std::vector<float> Render();

private:
    /// What stays the same for a few samples.
    struct Moment {
        float step;  ///< cycles a sample
        float bend;  ///< of the modulating sine, in cycles
        float gain;
    };

    Moment MomentAt(float time) const;
    float Envelope(float time) const;
    /// Returns what keeps noise equally strong, however much of it the filters take away.
    float TuneFilters(float time);
    void TuneLoop();
    float Wave(double phase, float step, uint32_t frame);

    const SoundLayer& layer;
    const Strike strike;
    const int loopFrames;  // 0: the layer has an end
    const int frames;
    const Curve pitch, lowPassCurve, highPassCurve;  // in octaves
    const Swing vibrato, tremolo, sweep;
    const bool hasLowPass, hasHighPass;
    float tuning = 1;  // lets whole cycles fit into a loop
    float fmRatio;
    ColouredNoise colour;
    Strokes strokes;
    Filter lowPass, highPass;
};

}  // namespace engine
