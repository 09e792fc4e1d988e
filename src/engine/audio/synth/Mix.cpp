/*
 * Sums voices into two sets of channels, the dry sound and what the effects hear, and then levels
 * the dry one. The echo goes into both, so that the room answers it too. Hence the order: voices,
 * AddEcho, AddRoom, which empties the second set, and Finish last. In a loop, voices wrap around
 * the end, and effects and Press first run over what comes before the start without writing, so
 * that the end flows into the start.
 */
#include "engine/audio/synth/Mix.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/audio/synth/Samples.h"
#include "engine/audio/synth/SoundRecipe.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

/// Presses what is louder than 1 towards it.
float Saturate(float x) {
    const float limited = Clamp(x, -3.0f, 3.0f);
    // Reaches exactly 1 at the limit, 3 * 36 / 108, and is flat there, so the clamp leaves no
    // kink. An input of 1 becomes 28 / 36, about 0.78.
    return limited * (27 + limited * limited) / (27 + 9 * limited * limited);
}

struct Stereo {
    float left, right;
};

/// A low-pass of 6 dB an octave, for whatever passes through it again and again.
class Damper {
public:
    explicit Damper(float hertz) : share(1 - std::exp(-2 * Pi * hertz / Samples::Rate)) {}
    float Pass(float in) { return level += share * (in - level); }

private:
    const float share;
    float level = 0;
};

class Delay {
public:
    explicit Delay(float seconds) : values(static_cast<size_t>(std::max(1.0f, seconds * Samples::Rate))) {}
    // What was pushed as many samples ago as there are values. Read it before Push, which writes
    // over that very slot.
    float Oldest() const { return values[next]; }
    void Push(float value) {
        values[next] = value;
        if (++next == values.size()) next = 0;
    }

private:
    std::vector<float> values;
    size_t next = 0;
};

class Echo {
public:
    explicit Echo(const SoundEcho& echo)
        : volume(echo.volume),
          feedback(echo.feedback),
          left(echo.delay),
          right(echo.delay),
          leftDamper(echo.lowPass),
          rightDamper(echo.lowPass) {}

    Stereo Pass(Stereo in) {
        const Stereo out{leftDamper.Pass(left.Oldest()), rightDamper.Pass(right.Oldest())};
        // Each side feeds the other, so a sound on the left comes back left, then right, then
        // left. The feedback is taken before the volume, which therefore sets how loud the echoes
        // are but not how fast they fade.
        left.Push(in.left + out.right * feedback);
        right.Push(in.right + out.left * feedback);
        return {out.left * volume, out.right * volume};
    }

private:
    const float volume, feedback;
    Delay left, right;
    Damper leftDamper, rightDamper;
};

/// Smears a sound without changing its colour.
class Diffuser {
public:
    explicit Diffuser(float seconds) : delay(seconds) {}
    float Pass(float in) {
        // The same factor forward and back makes this an all-pass, which spreads a sound in time
        // but keeps the strength of its tones. Change both together.
        const float old = delay.Oldest(), fed = in + 0.6f * old;
        delay.Push(fed);
        return old - 0.6f * fed;
    }

private:
    Delay delay;
};

/// Eight delays that feed each other.
class Room {
public:
    explicit Room(const SoundRoom& room) : volume(room.volume * 0.5f) {
        for (const float length : {0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0531f, 0.0613f, 0.0677f, 0.0743f}) {
            const float seconds = length * room.size;
            // A longer line is passed less often, so it must lose more each time for all of them
            // to fade by 60 dB within the decay. If that takes 20 rounds, each leaves
            // 0.001^(1/20), about 0.71.
            lines.push_back({Delay(seconds), Damper(room.lowPass), std::pow(0.001f, seconds / room.decay)});
        }
        for (const float length : {0.0021f, 0.0049f, 0.0083f, 0.0127f}) {
            left.emplace_back(length * room.size);
            right.emplace_back(length * room.size * 1.1f);
        }
    }

    Stereo Pass(Stereo in) {
        for (Diffuser& each : left) in.left = each.Pass(in.left);
        for (Diffuser& each : right) in.right = each.Pass(in.right);
        float out[8], sum = 0;
        for (size_t i = 0; i < lines.size(); ++i) {
            out[i] = lines[i].damper.Pass(lines[i].delay.Oldest()) * lines[i].feedback;
            sum += out[i];
        }
        for (size_t i = 0; i < lines.size(); ++i) {
            // Taking away 2/8 of the sum mirrors the eight values without changing the sum of
            // their squares: a lone 1 becomes 0.75 and seven times -0.25. The quarter belongs to
            // eight lines; with another number the room would fade wrongly or swell.
            lines[i].delay.Push((i % 2 ? in.right : in.left) + out[i] - sum / 4);  // keeps the energy
        }
        return {volume * (out[0] - out[2] + out[4] - out[6]), volume * (out[1] - out[3] + out[5] - out[7])};
    }

private:
    struct Line {
        Delay delay;
        Damper damper;
        float feedback;
    };

    const float volume;
    std::vector<Line> lines;
    std::vector<Diffuser> left, right;
};

}  // namespace

Mix::Mix(int frames, int channels, bool loops)
    : frames(frames), loops(loops), dry(static_cast<size_t>(channels)), sent(dry.size()) {
    for (auto& each : dry) each.resize(static_cast<size_t>(frames));
    for (auto& each : sent) each.resize(static_cast<size_t>(frames));
}

void Mix::Add(const std::vector<float>& voice, int firstFrame, float volume, float pan, float wet) {
    const auto size = static_cast<size_t>(frames);
    auto to = static_cast<size_t>(firstFrame);
    for (size_t from = 0; from < voice.size();) {
        if (to >= size) {
            if (!loops) return;
            to %= size;
        }
        // Copies up to the end of the mix, then goes round again: with 100 frames, a voice of 30
        // from frame 90 puts 10 there and 20 at the start. One longer than the loop goes round
        // several times.
        const size_t count = std::min(voice.size() - from, size - to);
        for (size_t channel = 0; channel < dry.size(); ++channel) {
            // The squares of both gains add up to 2 wherever the sound is: 1 and 1 in the middle,
            // 1.41 and 0 at pan -1. It thus keeps its power as it moves.
            const float angle = Pi / 4 * (channel == 0 ? 1 - pan : 1 + pan);
            const float gain = volume * (dry.size() == 1 ? 1 : std::sin(angle) * std::sqrt(2.0f));
            float *const heard = &dry[channel][to], *const passedOn = &sent[channel][to];
            for (size_t i = 0; i < count; ++i) {
                heard[i] += gain * voice[from + i];
                passedOn[i] += gain * wet * voice[from + i];
            }
        }
        from += count;
        to += count;
    }
}

template <class Effect>
void Mix::Run(Effect effect, float tail, bool isPassedOn) {
    // A loop's start holds the tail of its end, so that is heard first.
    const int lead = loops ? static_cast<int>(tail * Samples::Rate) : 0;
    // Chosen so that frame 0 is reached just when i is 0, even if the tail is longer than the
    // loop: with 100 frames and a lead of 250 it starts at 50.
    auto at = static_cast<size_t>((frames - lead % frames) % frames);
    for (int i = -lead; i < frames; ++i) {
        const Stereo passed = effect.Pass({sent.front()[at], sent.back()[at]});
        for (size_t channel = 0; i >= 0 && channel < dry.size(); ++channel) {
            const float heard = channel == 0 ? passed.left : passed.right;
            dry[channel][at] += heard;
            if (isPassedOn) sent[channel][at] += heard;
        }
        if (++at == static_cast<size_t>(frames)) at = 0;
    }
}

void Mix::AddEcho(const SoundEcho& echo) {
    if (echo.volume > 0) Run(Echo(echo), echo.Length(), true);
}

void Mix::AddRoom(const SoundRoom& room) {
    if (room.volume > 0) Run(Room(room), room.decay, false);
    sent = {};  // of a piece of music that is as much memory as the piece itself
}

void Mix::Press(float amount) {
    constexpr float Lowest = 0.02f, LeftASample = 0.9994f;  // half of it after 25 ms
    float level = Lowest;
    for (int i = loops ? -frames : 0; i < frames; ++i) {  // a loop's start follows its end
        const auto at = static_cast<size_t>(i < 0 ? i + frames : i);
        // The level leaps up with a peak and sinks slowly after it. All channels share it, so that
        // pressing doesn't shift the sound to one side.
        level = std::max(Lowest, level * LeftASample);
        for (const std::vector<float>& channel : dry) level = std::max(level, std::abs(channel[at]));
        if (i < 0) continue;
        // At an amount of 0.5, a level of 0.25 is doubled to 0.5, while a level of 1 stays. Lowest
        // bounds the gain, here to about 7, so that near silence isn't blown up.
        const float gain = std::pow(level, -amount);
        for (std::vector<float>& channel : dry) channel[at] *= gain;
    }
}

void Mix::Finish(float press, float drive) {
    // Not 0, as silence is divided by it too. One peak for all channels keeps their balance.
    float peak = 1e-6f;
    for (std::vector<float>& channel : dry) {
        double mean = 0;
        if (loops) mean = std::accumulate(channel.begin(), channel.end(), 0.0) / frames;
        for (float& sample : channel) peak = std::max(peak, std::abs(sample -= static_cast<float>(mean)));
    }
    for (std::vector<float>& channel : dry) {
        for (float& sample : channel) sample /= peak;
    }
    if (press > 0) Press(press);
    if (drive == 0) return;
    for (std::vector<float>& channel : dry) {
        for (float& sample : channel) sample = Saturate(sample * drive);
    }
}

}  // namespace engine
