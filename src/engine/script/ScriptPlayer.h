#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/math/Vec3.h"
#include "engine/objects/System.h"

namespace engine {

/// What stops a script: the text names its line.
class ScriptError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// The words after a command. Each function takes the next one and refuses what it can't be.
class ScriptWords {
public:
    explicit ScriptWords(std::vector<std::string> words) : words(std::move(words)) {}

    bool Any() const { return next < words.size(); }
    bool TakeIf(std::string_view word);
    std::string Text();
    float Number();
    Vec3 Place();  ///< three numbers: x, y, z

private:
    std::vector<std::string> words;
    size_t next = 0;
};

enum class CommandState { Done, Waiting };

/// Plays the game from a text file: one command a line, words with blanks in them in quotes, comments after "#".
/// Systems add their own commands. A command that answers Waiting is asked again in the next frame.
class ScriptPlayer final : public System {
public:
    using Command = Action<CommandState(ScriptWords words)>;

    explicit ScriptPlayer(const std::string& file);

    void Add(const std::string& name, Command command) { commands[name] = std::move(command); }
    /// For commands that are made of others: to be asked again while it answers Waiting.
    CommandState Use(const std::string& line);

    /// Runs commands until one waits. Throws a ScriptError when one fails.
    void Frame() override;
    bool IsOver() const { return next == lines.size(); }
    /// Whether that command stands in the script.
    bool Uses(std::string_view command) const;

    /// No wait lasts longer.
    static constexpr int LongestWait = 20 * 60 * 60;  // frames

private:
    struct Line {
        int number;
        std::vector<std::string> words;
    };

    CommandState Use(const std::vector<std::string>& words);

    const std::string file;
    std::vector<Line> lines;
    size_t next = 0;
    int waited = 0;  // frames
    std::map<std::string, Command> commands;
};

}  // namespace engine
