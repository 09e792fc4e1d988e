// What saving costs the frame: 200 entries, encrypted, of some 500 letters each.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/platform/cipher/Base64.h"
#include "engine/platform/cipher/Cipher.h"
#include "engine/platform/preferences/SavedPreferences.h"

using namespace engine;

namespace {

constexpr int Count = 200;

struct Saved {
    const std::string folder = std::filesystem::temp_directory_path() / "zan-bench-preferences";
    const Cipher cipher{std::string(Cipher::KeySize, 'k'), std::string(Cipher::VectorSize, 'v')};

    Saved() {
        SavedPreferences preferences(folder);
        Change(preferences, 0);
    }
    ~Saved() { std::filesystem::remove_all(folder); }

    void Change(Preferences& preferences, int round) const {
        for (int i = 0; i < Count; ++i) {
            const std::string value = std::to_string(round) + std::string(350, static_cast<char>('a' + i % 26));
            preferences.SetText("Entry" + std::to_string(i), ToBase64(cipher.Encrypt(value)));
        }
    }
};

void ReadAndDecryptAll(benchmark::State& state) {
    const Saved saved;
    for (auto _ : state) {
        const SavedPreferences preferences(saved.folder);
        for (const std::string& name : preferences.Names()) {
            benchmark::DoNotOptimize(saved.cipher.Decrypt(*FromBase64(preferences.GetText(name))));
        }
    }
}
BENCHMARK(ReadAndDecryptAll)->Unit(benchmark::kMicrosecond);

void SetAndFlushAll(benchmark::State& state) {  // the part that the caller waits for
    const Saved saved;
    SavedPreferences preferences(saved.folder);
    int round = 0;
    for (auto _ : state) {
        saved.Change(preferences, ++round);
        preferences.Flush();
        state.PauseTiming();
        preferences.Save();
        state.ResumeTiming();
    }
}
BENCHMARK(SetAndFlushAll)->Unit(benchmark::kMicrosecond)->Iterations(50);

}  // namespace

BENCHMARK_MAIN();
