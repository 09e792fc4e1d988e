#include "engine/app/Options.h"

#include <charconv>
#include <cstdio>
#include <stdexcept>

namespace engine {

const char* const Options::Help =
    "  --headless       no window, no sound, and no waiting: as fast as it can be computed\n"
    "  --seed N         the same chance each time\n"
    "  --script FILE    play what a text file says\n"
    "  --saves DIR      where the player's progress is kept\n"
    "  --cache DIR      where what takes long to make is kept\n"
    "  --data DIR       the game's data\n"
    "  --pictures DIR   where a script puts its pictures\n"
    "  --size 1280x720  of the window, or of the pictures\n"
    "  --cheats         shortcuts for who builds the game\n";

Options Options::Parse(const std::vector<std::string>& arguments) {
    Options options;
    const struct {
        const char* name;
        std::string Options::*text;
    } texts[] = {{"--script", &Options::script},
                 {"--saves", &Options::saves},
                 {"--cache", &Options::cache},
                 {"--data", &Options::data},
                 {"--pictures", &Options::pictures}};
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& name = arguments[i];
        bool* const flag = name == "--headless"               ? &options.headless
                           : name == "--cheats"               ? &options.cheats
                           : name == "--help" || name == "-h" ? &options.help
                                                              : nullptr;
        if (flag) {
            *flag = true;
            continue;
        }
        std::string* text = nullptr;
        for (const auto& each : texts) {
            if (name == each.name) text = &(options.*each.text);
        }
        if (!text && name != "--seed" && name != "--size") throw std::invalid_argument("unknown option " + name);
        if (++i == arguments.size()) throw std::invalid_argument(name + " needs a value");
        const std::string& value = arguments[i];
        if (text) {
            *text = value;
        } else if (name == "--size") {
            const int found = std::sscanf(value.c_str(), "%dx%d", &options.width, &options.height);
            if (found != 2 || options.width < 1 || options.height < 1)
                throw std::invalid_argument("--size needs 1280x720");
        } else {
            const char* const end = value.data() + value.size();
            const auto read = std::from_chars(value.data(), end, options.seed);
            if (read.ec != std::errc() || read.ptr != end) throw std::invalid_argument("--seed needs a number");
        }
    }
    return options;
}

}  // namespace engine
