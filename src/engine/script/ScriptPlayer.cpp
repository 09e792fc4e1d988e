/*
 * Reads a script into lines of words when it is made, then runs them in order, frame by frame.
 * Frame looks up the first word of a line among the added commands and hands the rest over as
 * ScriptWords, which the command takes one by one. A waiting command keeps its line current, and
 * an error is thrown on with the file, line and words in front.
 */
#include "engine/script/ScriptPlayer.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <sstream>

namespace engine {

bool ScriptWords::TakeIf(std::string_view word) {
    // A word that doesn't match stays, so a command can try several in turn.
    if (!Any() || words[next] != word) return false;
    ++next;
    return true;
}

std::string ScriptWords::Text() {
    if (!Any()) throw ScriptError("a word is missing");
    return words[next++];
}

float ScriptWords::Number() {
    const std::string word = Text();
    float number = 0;
    const char* const end = word.data() + word.size();
    const auto read = std::from_chars(word.data(), end, number);
    // The whole word must be used up: "12px" stops after 12 and is refused, as is an empty word.
    if (read.ec != std::errc() || read.ptr != end) throw ScriptError("\"" + word + "\" is no number");
    return number;
}

Vec3 ScriptWords::Place() {
    // Declared one after the other, so that the words are surely taken in the order x, y, z.
    const float x = Number(), y = Number(), z = Number();
    return {x, y, z};
}

namespace {

std::vector<std::string> SplitWords(const std::string& line) {
    std::vector<std::string> words;
    size_t at = 0;
    // A "#" starts a comment only where a word could start: a#b is one word, and quotes may hold
    // one too. Counting \r as a blank lets files with Windows line ends work.
    while ((at = line.find_first_not_of(" \t\r", at)) != std::string::npos && line[at] != '#') {
        if (line[at] == '"') {
            const size_t end = line.find('"', at + 1);
            if (end == std::string::npos) throw ScriptError("a quote is missing");
            words.push_back(line.substr(at + 1, end - at - 1));
            at = end + 1;
        } else {
            // Without a further blank the search gives npos, the largest size_t, so the word ends
            // with the line.
            const size_t end = std::min(line.find_first_of(" \t\r", at), line.size());
            words.push_back(line.substr(at, end - at));
            at = end;
        }
    }
    return words;
}

}  // namespace

ScriptPlayer::ScriptPlayer(const std::string& file) : file(file) {
    std::ifstream stream(file);
    if (!stream) throw ScriptError(file + ": can't be opened");
    std::string line;
    for (int number = 1; std::getline(stream, line); ++number) {
        std::vector<std::string> words = SplitWords(line);
        // Empty lines are left out but still counted, so errors name the line as an editor shows
        // it. Others rely on words[0] being there.
        if (!words.empty()) lines.push_back({number, std::move(words)});
    }
    if (stream.bad()) throw ScriptError(file + ": can't be read");  // a folder, for example
}

bool ScriptPlayer::Uses(std::string_view command) const {
    return std::any_of(lines.begin(), lines.end(), [&](const Line& line) { return line.words[0] == command; });
}

CommandState ScriptPlayer::Use(const std::string& line) { return Use(SplitWords(line)); }

CommandState ScriptPlayer::Use(const std::vector<std::string>& words) {
    const auto command = commands.find(words[0]);
    if (command == commands.end()) throw ScriptError("unknown command " + words[0]);
    // The words are copied for each call, so a command that waits gets them all again from the
    // first.
    return command->second(ScriptWords({words.begin() + 1, words.end()}));
}

void ScriptPlayer::Frame() {
    while (!IsOver()) {
        const Line& line = lines[next];
        try {
            const CommandState state = Use(line.words);
            if (state == CommandState::Waiting) {
                // Counts the frames of the present command alone; the limit of 20 * 60 * 60 is
                // 72000, and the next Waiting after that fails.
                if (++waited > LongestWait) throw ScriptError("waited too long");
                return;
            }
        } catch (const ScriptError& error) {
            // Gives, for example, "file:12: open door - waited too long". The line stays current,
            // as next isn't moved.
            std::ostringstream text;
            text << file << ":" << line.number << ": ";
            for (const std::string& word : line.words) text << word << " ";
            text << "- " << error.what();
            throw ScriptError(text.str());
        }
        ++next;
        waited = 0;
    }
}

}  // namespace engine
