/*
 * Turns one layer and one strike into a list of samples. The constructor settles the length and
 * brings the curves into octaves; for a loop it also bends the pitch a little, so that the wave
 * ends where it began. Render then goes block by block: MomentAt gives step, bend and gain,
 * TuneFilters sets the filters, and Wave makes the raw samples that pass through them. Oscillator
 * phase, noise colour and filters carry their state from sample to sample, so the blocks must be
 * made in order.
 */
#include "engine/audio/synth/LayerRenderer.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Curves, swings and filters are worked out once in so many samples, as that costs far more than a
// sample itself. Only the gain glides within a block.
constexpr int BlockFrames = 16;
constexpr int LeadFrames = Samples::Rate / 4;     // what a loop's filters need to forget that they just began
constexpr float HighestTone = Samples::Rate / 2;  // Hz
constexpr float ShortestRelease = 0.003f;         // s, so that no layer ends with a click

/// The curve in octaves, so that it glides evenly to the ear.
Curve InOctaves(const Curve& curve, float factor) {
    std::vector<Curve::Key> keys = curve.Keys();
    // The floor of 1 Hz keeps the logarithm from running to minus infinity where a curve is 0.
    for (Curve::Key& key : keys) key = {key.time, std::log2(Max(key.value * factor, 1))};
    return Curve::Linear(std::move(keys));
}

int FramesOf(const SoundLayer& layer, const Strike& strike) {
    float length = OwnLength(layer);
    if (strike.hold > 0 && (length == 0 || layer.release > 0)) {
        const float released = strike.hold + layer.release;
        length = length == 0 ? released : Min(length, released);
    }
    return static_cast<int>(length * Samples::Rate);
}

/// What makes up for the noise that filters take away.
float MakeUpFor(Waveform wave, float lower, float upper) {
    constexpr float LowestTone = 20;  // Hz
    switch (wave) {
        case Waveform::Noise:
            // White noise has its power spread evenly over the tones, so its amplitude goes with
            // the root of the band's width: a quarter of the full band needs a factor of 2. The
            // band counts as at least a quarter of its upper end, or a narrow one would be raised
            // without bound.
            return std::sqrt(HighestTone / Clamp(upper - lower, upper / 4, HighestTone));
        case Waveform::Pink:  // as strong in each octave
            return std::sqrt(7 / std::log(Max(upper / Max(lower, LowestTone), 4 / 3.0f)));
        case Waveform::Brown:
            return std::sqrt(Max(lower, LowestTone) / LowestTone);
        default:
            return 1;
    }
}

/// Rounds the jump of a wave that falls at phase 0, so that it holds no tones above the sampling limit.
float Rounding(float phase, float step) {
    // Just after the jump this gives -1 and just before it 1. A saw, at 1 and -1 there, thus meets
    // itself at 0 from both sides instead of leaping.
    if (phase < step) {
        const float t = phase / step;
        return t + t - t * t - 1;
    }
    if (phase > 1 - step) {
        const float t = (phase - 1) / step;
        return t * t + t + t + 1;
    }
    return 0;
}

}  // namespace

LayerRenderer::LayerRenderer(const SoundLayer& layer, const Strike& strike, int loop)
    : layer(layer),
      strike(strike),
      loopFrames(OwnLength(layer) == 0 ? loop : 0),
      frames(loopFrames ? loopFrames : FramesOf(layer, strike)),
      pitch(InOctaves(layer.pitch, strike.pitch)),
      lowPassCurve(InOctaves(layer.lowPass, strike.brightness)),
      highPassCurve(InOctaves(layer.highPass, strike.brightness)),
      vibrato(layer.vibrato, static_cast<float>(loopFrames) / Samples::Rate, strike.seed + 1),
      tremolo(layer.tremolo, static_cast<float>(loopFrames) / Samples::Rate, strike.seed + 2),
      sweep(layer.sweep, static_cast<float>(loopFrames) / Samples::Rate, strike.seed + 3),
      hasLowPass(layer.lowPass.LargestValue() > 0),
      hasHighPass(layer.highPass.LargestValue() > 0),
      fmRatio(layer.fmRatio),
      strokes(layer, strike.seed + 5) {
    if (loopFrames) TuneLoop();
}

void LayerRenderer::TuneLoop() {
    double cycles = 0;
    for (int frame = 0; frame < frames; frame += BlockFrames) {
        const float time = static_cast<float>(frame) / Samples::Rate;
        cycles += static_cast<double>(MomentAt(time).step) * std::min(BlockFrames, frames - frame);
    }
    const int unit = layer.wave == Waveform::Strokes ? layer.cylinders : 1;
    // Only whole cycles close the loop, and strokes need whole rounds of the cylinders. With one
    // cylinder 220.3 cycles become 220, so the pitch is scaled by 0.9986; at least one round
    // stays, however short the loop. The modulator must close as well: a ratio of 1.4142 makes
    // 311.1 of its cycles, which become 311.
    const double whole = unit * std::max(1.0, std::round(cycles / unit));
    strokes.RepeatAfter(static_cast<uint32_t>(whole));
    tuning = static_cast<float>(whole / cycles);
    fmRatio = static_cast<float>(std::round(whole * fmRatio) / whole);
}

float LayerRenderer::Envelope(float time) const {
    float level = layer.attack > 0 ? Min(1, time / layer.attack) : 1;
    if (layer.decay > 0 && time > layer.attack) {
        // As exp(-6.9) is about 0.001, the part above the sustain level has fallen by 60 dB once
        // the decay time is over.
        const float left = std::exp((time - layer.attack) * -6.9f / layer.decay);
        level *= layer.sustain + (1 - layer.sustain) * left;
    }
    // Counted back from the last frame: FramesOf has added the release to the hold, so the fall
    // begins when the note is let go and reaches 0 at the end.
    const float left =
        Clamp01((static_cast<float>(frames) / Samples::Rate - time) / Max(layer.release, ShortestRelease));
    return level * left * left;
}

LayerRenderer::Moment LayerRenderer::MomentAt(float time) const {
    Moment moment;
    const float octaves = pitch.Evaluate(time) + (vibrato.IsStill() ? 0 : vibrato.At(time) / 12);
    // A cycle needs more than two samples, so the step stays below half a cycle however high curve
    // and vibrato climb.
    moment.step = Min(std::exp2(octaves) * tuning / Samples::Rate, 0.45f);
    moment.bend = fmRatio > 0 ? layer.fmDepth.Evaluate(time) / (2 * Pi) : 0;
    moment.gain = layer.volume.Evaluate(time) * (loopFrames ? 1 : Envelope(time));
    if (!tremolo.IsStill()) moment.gain *= 1 - 0.5f * (layer.tremolo.depth - tremolo.At(time));
    return moment;
}

float LayerRenderer::TuneFilters(float time) {
    const float shift = sweep.IsStill() ? 0 : sweep.At(time);
    float upper = HighestTone, lower = 0;
    if (hasLowPass) lowPass.Tune(upper = std::exp2(lowPassCurve.Evaluate(time) + shift), layer.resonance);
    if (hasHighPass) highPass.Tune(lower = std::exp2(highPassCurve.Evaluate(time) + shift), layer.resonance);
    return MakeUpFor(layer.wave, lower, upper);
}

float LayerRenderer::Wave(double cycles, float step, uint32_t frame) {
    const auto white = [&] { return NoiseAt(frame, strike.seed); };
    // Taking away the floor, not just cutting off the fraction, keeps the phase from 0 to 1 even
    // when the bend pulls it below 0.
    const auto phase = static_cast<float>(cycles - std::floor(cycles));
    switch (layer.wave) {
        case Waveform::Triangle:
            return phase < 0.5f ? 4 * phase - 1 : 3 - 4 * phase;
        case Waveform::Saw:
            return 1 - 2 * phase + Rounding(phase, step);
        case Waveform::Square: {
            const float half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
            // Two jumps to round: up at phase 0, and down at 0.5, where the shifted phase is 0.
            return (phase < 0.5f ? 1.0f : -1.0f) + Rounding(phase, step) - Rounding(half, step);
        }
        case Waveform::Noise:
            return white();
        case Waveform::Pink:
            return colour.Pink(white());
        case Waveform::Brown:
            return colour.Brown(white());
        case Waveform::Strokes:
            return strokes.At(cycles, white());
        default:
            return std::sin(2 * Pi * phase);
    }
}

std::vector<float> LayerRenderer::Render() {
    std::vector<float> result(static_cast<size_t>(frames));
    double phase = 0, modulator = 0;
    float gain = loopFrames ? 0 : MomentAt(0).gain;
    const int lead = loopFrames ? std::min(LeadFrames, frames) : 0;
    for (int begin = -lead; begin < frames;) {
        const int end = std::min(begin + BlockFrames, begin < 0 ? 0 : frames);
        // A loop first renders its own last part, at negative begin, to charge the filters. With
        // 48000 frames and a lead of 12000, begin -12000 is frame 36000. The main pass later
        // writes over these samples. Blocks stop at 0, so none reaches across the seam.
        const int first = begin < 0 ? begin + frames : begin;
        const float time = static_cast<float>(first) / Samples::Rate;
        Moment moment = MomentAt(time);
        moment.gain *= TuneFilters(time);
        const float gainStep = (moment.gain - gain) / static_cast<float>(end - begin);
        for (int i = 0; i < end - begin; ++i) {
            const float bend = moment.bend > 0 ? moment.bend * std::sin(2 * Pi * static_cast<float>(modulator)) : 0;
            float x = Wave(phase + bend, moment.step, static_cast<uint32_t>(first + i));
            if (hasLowPass) x = lowPass.LowPass(x);
            if (hasHighPass) x = highPass.HighPass(x);
            result[static_cast<size_t>(first + i)] = x * (gain += gainStep);
            phase += moment.step;
            modulator += moment.step * fmRatio;
            // The modulator is wrapped to stay exact as a float; the phase runs on, because the
            // strokes are given the count of cycles.
            modulator -= modulator >= 1 ? 1 : 0;
        }
        begin = end;
    }
    return result;
}

}  // namespace engine
