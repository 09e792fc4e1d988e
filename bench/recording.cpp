// Plays a script and writes what is heard: bench/run recording SCRIPT SECONDS OUT.wav
// Tells how loud it is, in LUFS as broadcasters measure it: every ten seconds, and all together; and its highest peak.
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/app/App.h"
#include "engine/audio/Audio.h"
#include "engine/audio/synth/Samples.h"
#include "engine/math/Scalar.h"
#include "tests/NewcomerFolder.h"

using namespace engine;

namespace {

struct Biquad {
    double b0, b1, b2, a1, a2, z1 = 0, z2 = 0;
    double operator()(double in) {
        const double out = b0 * in + z1;
        z1 = b1 * in - a1 * out + z2;
        z2 = b2 * in - a2 * out;
        return out;
    }
};
/// The ear hears high tones better, and hardly the lowest: ITU-R BS.1770, for 48 kHz.
struct Ear {
    Biquad head{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
    Biquad low{1, -2, 1, -1.99004745483398, 0.99007225036621};
    double operator()(double in) { return low(head(in)); }
};

double Lufs(double power) { return power > 0 ? -0.691 + 10 * std::log10(power) : -99; }

/// Of blocks of 0.1 s, heard in windows of 0.4 s; those that are silent beside the rest don't count.
double Loudness(const std::vector<double>& blocks, size_t from, size_t to) {
    std::vector<double> windows;
    for (size_t i = from; i + 4 <= to; ++i) {
        windows.push_back((blocks[i] + blocks[i + 1] + blocks[i + 2] + blocks[i + 3]) / 4);
    }
    const auto mean = [&](double least) {
        double sum = 0;
        int count = 0;
        for (const double each : windows) {
            if (Lufs(each) > least) sum += each, ++count;
        }
        return count ? Lufs(sum / count) : -99;
    };
    return mean(mean(-70) - 10);
}

void WriteWav(const std::string& path, const std::vector<int16_t>& samples) {
    std::ofstream file(path, std::ios::binary);
    const auto number = [&](uint32_t value, int bytes) { file.write(reinterpret_cast<const char*>(&value), bytes); };
    const auto size = static_cast<uint32_t>(samples.size() * 2);
    file << "RIFF";
    number(size + 36, 4);
    file << "WAVEfmt ";
    number(16, 4), number(1, 2), number(2, 2), number(Samples::Rate, 4), number(Samples::Rate * 4, 4), number(4, 2);
    number(16, 2);
    file << "data";
    number(size, 4);
    file.write(reinterpret_cast<const char*>(samples.data()), size);
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 4) return 1;
    const float seconds = std::stof(arguments[2]);
    const NewcomerFolder saves;
    App app({.headless = true, .listens = true, .seed = 1, .script = arguments[1], .saves = saves.path});
    World& world = app.GetWorld();
    world.GetScenes().Load("Menu", LoadMode::Single);
    Ear ears[2];
    std::vector<int16_t> all;
    std::vector<double> blocks;  // 0.1 s each
    double power = 0;
    int inBlock = 0, peak = 0;
    for (float time = 0; time < seconds; time += Time::Step) {
        world.RunFrame(Time::Step);
        const std::vector<int16_t> heard =
            world.Get<Audio>().Device()->Render(static_cast<int>(Time::Step * Samples::Rate + 0.5f));
        for (size_t i = 0; i < heard.size(); ++i) {
            const double value = ears[i % 2](heard[i] / 32768.0);
            power += value * value;
            peak = std::max(peak, std::abs(static_cast<int>(heard[i])));
        }
        all.insert(all.end(), heard.begin(), heard.end());
        if (++inBlock < 5) continue;
        blocks.push_back(power / (0.1 * Samples::Rate));
        power = inBlock = 0;
        if (blocks.size() % 100 != 0) continue;
        std::printf("%4zu s: %.1f LUFS\n", blocks.size() / 10, Loudness(blocks, blocks.size() - 100, blocks.size()));
        std::fflush(stdout);
    }
    std::printf("%s: %.1f LUFS, highest peak %.1f dB\n", arguments[3], Loudness(blocks, 0, blocks.size()),
                20 * std::log10(peak / 32768.0));
    WriteWav(arguments[3], all);
}
