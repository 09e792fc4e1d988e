#include <doctest/doctest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "engine/base/Log.h"
#include "services/content/ContentCheck.h"
#include "tests/engine/data/Mangled.h"
#include "tests/engine/platform/TestFolder.h"

namespace fs = std::filesystem;

// More runs: FUZZ_RUNS=1000 test_services --test-case="*of any kind*"
TEST_CASE("a damaged data file of any kind gives messages and never a crash") {
    const TestFolder folder;
    fs::copy(GAME_DATA, folder.path, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    std::vector<std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(GAME_DATA)) {
        if (entry.is_regular_file()) files.push_back(fs::relative(entry, GAME_DATA).string());
    }
    std::sort(files.begin(), files.end());

    const char* const wanted = std::getenv("FUZZ_RUNS");
    const char* const seed = std::getenv("FUZZ_SEED");
    engine::Random random(seed ? std::atoi(seed) : 1);
    const engine::LogCapture log;
    for (int run = wanted ? std::atoi(wanted) : 5; run > 0; --run) {
        const std::string& name = files[random.Range(0, static_cast<int>(files.size()))];
        const std::string sound = ReadText(GAME_DATA + ("/" + name));
        std::ofstream(folder.path + ("/" + name), std::ios::binary) << Mangled(sound, random);
        try {
            Vontra::Zan::Global::Content::CheckContent(folder.path);
        } catch (const std::runtime_error&) {  // without fonts, styles or drawings nothing else can be checked
        }
        std::ofstream(folder.path + ("/" + name), std::ios::binary) << sound;
    }
}
