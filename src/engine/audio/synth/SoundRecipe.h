#pragma once

#include <string>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/data/Enum.h"
#include "engine/math/Curve.h"

namespace engine {

/// Noise is white; Pink and Brown have less and less of the high tones. Strokes are the blows of a motor.
ENUM(Waveform, Sine, Triangle, Saw, Square, Noise, Pink, Brown, Strokes)

/// Something that moves around its value.
struct Wobble {
    float FIELD(rate, 0, "Hz", {0, 2000});
    float FIELD(depth);
    bool FIELD(random, false);  ///< wanders instead of swinging evenly
};

/// The same layer again and again, each time a little different.
struct SoundRepeat {
    int FIELD(times, 1, nullptr, {1, 1000});
    float FIELD(every, 0.1f, "s", {0.001, 60});
    float FIELD(fade, 1, nullptr, {0, 1});        ///< volume of each against the one before
    float FIELD(timeSpread, 0, nullptr, {0, 1});  ///< share of `every` by which each may come late
    float FIELD(pitchSpread, 0, "semitones");
    float FIELD(volumeSpread, 0, nullptr, {0, 1});
};

/// Something that rings when it is struck: one tone, or many as in sheet metal.
struct SoundMode {
    float FIELD(pitch, 440, "Hz", {20, 20000});
    float FIELD(decay, 0.3f, "s", {0.001, 60});  ///< until it has fallen by 60 dB; higher tones fall sooner
    float FIELD(volume, 1);                      ///< 1 is as strong as the noise that strikes it
    int FIELD(count, 1, nullptr, {1, 1000});     ///< of its tones, from `pitch` to `upTo`
    float FIELD(upTo, 8000, "Hz", {20, 20000});
};

/// One tone or noise of a sound: an oscillator, its filters, and how they change while it sounds.
/// Times count from the layer's start; pitches and filters glide evenly to the ear between their keys.
struct SoundLayer {
    Waveform FIELD(wave);
    Curve FIELD(pitch, 440, "Hz");
    float FIELD(fmRatio, 0);  ///< pitch of the modulating sine against this one's; 0 for none
    Curve FIELD(fmDepth, 1);  ///< how far it bends the wave: 1 is mellow, 5 is harsh
    Wobble FIELD(vibrato);    ///< of the pitch; depth in semitones

    int FIELD(cylinders, 4, nullptr, {1, 64});  ///< of Strokes
    float FIELD(rough, 0.2f, nullptr, {0, 1});  ///< how far the cylinders differ

    float FIELD(at, 0, "s", {0, 600});
    float FIELD(length, 0, "s", {0, 600});  ///< 0: as volume and decay say, else that of the note or the whole sound
    Curve FIELD(volume, 1);
    float FIELD(attack, 0.001f, "s", {0, 60});
    float FIELD(decay, 0, "s", {0, 600});      ///< until it has fallen by 60 dB; 0 for none
    float FIELD(sustain, 0, nullptr, {0, 1});  ///< where the decay ends
    float FIELD(release, 0, "s", {0, 60});     ///< of the fade at its end or after its note; 0: notes ring out
    Wobble FIELD(tremolo);                     ///< of the volume; depth 0 to 1

    Curve FIELD(lowPass, 0, "Hz");                      ///< 0 for none
    Curve FIELD(highPass, 0, "Hz");                     ///< 0 for none
    float FIELD(resonance, 0.7f, nullptr, {0.3, 100});  ///< of both; above 0.7 they ring
    Wobble FIELD(sweep);                                ///< of both filters; depth in octaves

    std::vector<SoundMode> FIELD(modes);  ///< what the layer strikes: it is heard through them, as long as they ring
    float FIELD(struck, 0, nullptr, {0, 1});  ///< share of the blow itself beside them

    float FIELD(pan, 0, nullptr, {-1, 1});  ///< in stereo sounds
    float FIELD(wet, 1, nullptr, {0, 1});   ///< share that reaches echo and room
    SoundRepeat FIELD(repeat);
};

/// Comes back again and again, from side to side in stereo sounds.
struct SoundEcho {
    float FIELD(volume, 0);
    float FIELD(delay, 0.3f, "s", {0.001, 5});
    float FIELD(feedback, 0.3f, nullptr, {0, 0.95});
    float FIELD(lowPass, 4000, "Hz");

    float Length() const;  ///< s, until it has fallen by 60 dB
};

/// The walls around: a dense tail.
struct SoundRoom {
    float FIELD(volume, 0);
    float FIELD(decay, 1, "s", {0.05, 20});   ///< until the tail has fallen by 60 dB
    float FIELD(size, 1, nullptr, {0.1, 3});  ///< 1 is a hall, 0.2 a bathroom
    float FIELD(lowPass, 5000, "Hz");         ///< what the walls swallow
};

/// One instrument of a piece of music.
struct SoundTrack {
    Asset<SoundClip> FIELD(sound);  ///< made for the note A4
    Curve FIELD(volume, 1);         ///< over the bars
    float FIELD(pan, 0, nullptr, {-1, 1});
    float FIELD(wet, 1, nullptr, {0, 1});
    /// One text a bar, which is divided into as many steps as the text has: "A3 . C4+E4 -". A dot is a pause, a dash
    /// holds the note before, small letters play softly, "X" and "x" play the sound as it is.
    std::vector<std::string> FIELD(bars);
    std::string FIELD(order);  ///< which bar comes when: "aab. aabc", again and again; without it one after the other
};

/// How a sound is made. A loop continues into its own start: what rings on at its end is heard there.
struct SoundRecipe {
    bool FIELD(loop, false);
    bool FIELD(stereo, false);                   ///< such sounds have no direction in the world
    float FIELD(length, 0, "s", {0, 600});       ///< 0: until the last layer or bar has ended
    float FIELD(loudness, -20, "dB", {-60, 0});  ///< to the ear, at the loudest moment; full scale is 0
    float FIELD(variation, 0, "semitones");      ///< between its variants; 0: it is always the same
    float FIELD(press, 0, nullptr, {0, 1});      ///< brings up what is soft behind what is loud; 0 for none
    float FIELD(drive, 0, nullptr, {0, 50});     ///< presses the whole sound; 0 for none
    std::vector<SoundLayer> FIELD(layers);

    float FIELD(tempo, 120, "beats/min", {20, 400});
    int FIELD(beats, 4, nullptr, {1, 16});  ///< in a bar
    int FIELD(bars, 0, nullptr, {0, 1000});
    float FIELD(swing, 0, nullptr, {0, 0.9});  ///< how far the second half of each beat comes late
    std::vector<SoundTrack> FIELD(tracks);

    SoundEcho FIELD(echo);
    SoundRoom FIELD(room);

    float BarLength() const { return static_cast<float>(beats) * 60 / tempo; }  ///< s
    /// s
    float Length() const;
};

/// How long a layer sounds by itself in s, or 0 when only its note or sound ends it.
float OwnLength(const SoundLayer& layer);
/// How long its modes ring on after that in s.
float RingLength(const SoundLayer& layer);

}  // namespace engine
