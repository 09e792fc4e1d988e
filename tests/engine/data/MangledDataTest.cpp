#include <doctest/doctest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/math/Random.h"
#include "engine/objects/World.h"

using namespace engine;

namespace {

std::string Mangled(std::string text, Random& random) {
    for (int changes = random.Range(1, 5); changes > 0 && !text.empty(); --changes) {
        const size_t at = random.Range(0, static_cast<int>(text.size()));
        const size_t length = random.Range(0, 30);
        switch (random.Range(0, 5)) {
            case 0: text.resize(at); break;
            case 1: text[at] = static_cast<char>(random.Range(0, 256)); break;
            case 2: text.erase(at, length); break;
            case 3: text.insert(at, text.substr(random.Range(0, static_cast<int>(text.size())), length)); break;
            case 4: text[at] = "{}[]:,\"'0-.eE/*n"[random.Range(0, 16)]; break;
        }
    }
    return text;
}

std::string ReadText(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return std::string((std::istreambuf_iterator<char>(file)), {});
}

}  // namespace

// More runs: FUZZ_RUNS=100000 test_engine --test-case="*damaged*"
TEST_CASE("a damaged scene or template gives a message and never a crash") {
    namespace fs = std::filesystem;
    const char* const wanted = std::getenv("FUZZ_RUNS");
    const int runs = wanted ? std::atoi(wanted) : 300;
    const fs::path folder = fs::temp_directory_path() / ("zan-mangled-" + std::to_string(getpid()));
    fs::copy(TEST_DATA, folder, fs::copy_options::recursive);
    const Files files(folder.string());
    const std::vector<std::string> names = {"scenes/City.json5", "templates/Lamp.json5", "templates/Crossing.json5"};
    Random random(5);
    LogCapture log;
    for (int run = 0; run < runs; ++run) {
        const std::string& name = names[run % names.size()];
        std::ofstream(folder / name, std::ios::binary) << Mangled(ReadText(TEST_DATA + ("/" + name)), random);
        World world(files);
        try {
            world.GetScenes().LoadNow("City", LoadMode::Single);
            world.RunFrame(0.02f);
        } catch (const DataError&) {
        }
        std::ofstream(folder / name, std::ios::binary) << ReadText(TEST_DATA + ("/" + name));
    }
    fs::remove_all(folder);
}
