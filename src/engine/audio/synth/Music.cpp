/*
 * Reads the written bars of a track into notes with a start and a length in seconds. BarOrder says
 * which text each bar plays, NotesOf splits that text into equal steps, and ReadNote reads each
 * name of a chord. Bars must be gone through in order, since a dash lengthens notes already in the
 * list, even those of the bar before. Bad names and unknown bars throw a DataError.
 */
#include "engine/audio/synth/Music.h"

#include <cctype>
#include <cmath>
#include <sstream>

#include "engine/data/Value.h"

namespace engine {

namespace {

constexpr float SoftVolume = 0.5f;

/// "C4", "f#3" or "X".
Note ReadNote(const std::string& text) {
    const auto fail = [&] { throw DataError("\"" + text + "\" is no note, such as C4, F#3, Bb2 or X"); };
    if (text.empty()) fail();
    const char letter = static_cast<char>(std::toupper(text[0]));
    // Lower case makes a note soft. X stays at pitch 1, the same as A4.
    Note note{0, 0, 1, letter == text[0] ? 1 : SoftVolume};
    if (text.size() == 1 && letter == 'X') return note;
    constexpr int SemitonesFromA[] = {0, 2, -9, -7, -5, -4, -2};  // A to G of the same octave
    size_t next = 1;
    if (letter < 'A' || letter > 'G') fail();
    int semitones = SemitonesFromA[letter - 'A'];
    // Three characters must hold a sharp or a flat in the middle; after this line next points at
    // the octave's digit either way.
    if (text.size() == 3) semitones += text[next] == '#' ? 1 : text[next] == 'b' ? -1 : (fail(), 0), ++next;
    if (next + 1 != text.size() || !std::isdigit(text[next])) fail();
    semitones += 12 * (text[next] - '0' - 4);
    // Bb2 is 2 - 1 - 24 = -23 semitones from A4, so a factor of about 0.265.
    note.pitch = std::exp2(static_cast<float>(semitones) / 12);
    return note;
}

/// Which text of `bars` is played in each bar; -1 for none.
std::vector<int> BarOrder(const SoundRecipe& recipe, const SoundTrack& track) {
    std::vector<int> order;
    for (const char letter : track.order) {
        if (letter == ' ') continue;
        const int bar = letter - 'a';
        if (letter != '.' && (bar < 0 || bar >= static_cast<int>(track.bars.size()))) {
            throw DataError(std::string("there is no bar \"") + letter + "\"");
        }
        order.push_back(letter == '.' ? -1 : bar);
    }
    for (int i = 0; order.size() < track.bars.size() && track.order.empty(); ++i) order.push_back(i);
    const size_t given = order.size();
    // Reads from the list while it grows, so the order repeats as a whole: "ab." over seven bars
    // gives 0, 1, -1, 0, 1, -1, 0.
    for (size_t i = 0; given > 0 && order.size() < static_cast<size_t>(recipe.bars); ++i) order.push_back(order[i]);
    // Cuts an order that is too long, and fills up with rests if there was nothing to repeat.
    order.resize(static_cast<size_t>(recipe.bars), -1);
    return order;
}

}  // namespace

std::vector<Note> NotesOf(const SoundRecipe& recipe, const SoundTrack& track) {
    std::vector<Note> notes;
    size_t held = 0;  // the notes that a dash holds are those from here on
    float barStart = 0;
    // Where a moment of a bar, in beats, is really played.
    const auto timeOf = [&](float beats) {
        // Swing moves the middle of each beat and stretches the halves to fit. At a swing of 1/3
        // the second half begins after 2/3 of the beat; at 0 nothing moves.
        const float beat = std::floor(beats), share = beats - beat, middle = 0.5f + 0.5f * recipe.swing;
        const float swung = share < 0.5f ? share * 2 * middle : middle + (share - 0.5f) * 2 * (1 - middle);
        return barStart + (beat + swung) * 60 / recipe.tempo;
    };
    for (const int bar : BarOrder(recipe, track)) {
        std::vector<std::string> steps;
        std::istringstream text(bar < 0 ? "." : track.bars[static_cast<size_t>(bar)]);
        for (std::string step; text >> step;) steps.push_back(step);
        const float beatsPerStep = static_cast<float>(recipe.beats) / static_cast<float>(steps.size());
        for (size_t i = 0; i < steps.size(); ++i) {
            const float start = timeOf(static_cast<float>(i) * beatsPerStep);
            const float end = timeOf(static_cast<float>(i + 1) * beatsPerStep);
            if (steps[i] == "-") {
                // Sets the end anew for the whole chord, so several dashes in a row add up.
                for (size_t k = held; k < notes.size(); ++k) notes[k].length = end - notes[k].at;
                continue;
            }
            // Set before the rest is skipped, so that a dash after a rest finds no notes to
            // lengthen.
            held = notes.size();
            if (steps[i] == ".") continue;
            std::istringstream chord(steps[i]);
            for (std::string name; std::getline(chord, name, '+');) {
                notes.push_back(ReadNote(name));
                notes.back().at = start;
                notes.back().length = end - start;
            }
        }
        barStart += recipe.BarLength();
    }
    return notes;
}

}  // namespace engine
