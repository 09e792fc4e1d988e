// Draws each sound of the game and writes it as a WAV file: soundSheets FOLDER [TEXT IN NAMES]
// Top: the wave, left channel over right. Middle: tones over time, 40 Hz to 20 kHz. Bottom: the mean of these.
// The table tells what can be heard as a fault: too high a peak, another loudness than its kind has, a jump at the end,
// and another sound that is hard to tell from it: how far apart the two are, and how far its own variants.

#include <stb/stb_image_write.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <complex>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <numeric>

#include "engine/audio/SoundClip.h"
#include "engine/audio/synth/Loudness.h"
#include "engine/audio/synth/Samples.h"
#include "engine/data/Files.h"
#include "engine/math/Scalar.h"

using namespace engine;

namespace {

constexpr int Width = 640, WaveHeight = 120, ToneHeight = 200, MeanHeight = 100;

using Channels = std::vector<std::vector<float>>;

Channels ChannelsOf(const Samples& samples) {
    Channels channels(static_cast<size_t>(samples.channels));
    for (size_t i = 0; i < samples.values.size(); ++i) {
        channels[i % channels.size()].push_back(static_cast<float>(samples.values[i]) / 32768);
    }
    return channels;
}

void Transform(std::vector<std::complex<float>>& values) {  // a fast Fourier transform in place
    const size_t size = values.size();
    for (size_t i = 1, k = 0; i < size; ++i) {
        size_t bit = size >> 1;
        for (; k & bit; bit >>= 1) k ^= bit;
        k ^= bit;
        if (i < k) std::swap(values[i], values[k]);
    }
    for (size_t length = 2; length <= size; length *= 2) {
        const std::complex<float> turn = std::polar(1.0f, -2 * Pi / static_cast<float>(length));
        for (size_t start = 0; start < size; start += length) {
            std::complex<float> factor = 1;
            for (size_t i = start; i < start + length / 2; ++i, factor *= turn) {
                const std::complex<float> a = values[i], b = values[i + length / 2] * factor;
                values[i] = a + b;
                values[i + length / 2] = a - b;
            }
        }
    }
}

class Sheet {
public:
    explicit Sheet(const Channels& channels) : channels(channels) {
        DrawWave();
        DrawTones();
    }
    void Write(const std::string& path) const {
        stbi_write_png(path.c_str(), Width, Height, 3, pixels.data(), Width * 3);
    }

    /// A few bands of tones at a few moments, in dB above what can just be heard.
    std::vector<float> Character() const {
        constexpr int BandHeight = 10, Window = 2048;
        const float darkest = LoudnessOf(channels) - 45;  // dB
        std::vector<float> bands;
        for (const float time : {0.01f, 0.03f, 0.06f, 0.1f, 0.16f, 0.25f, 0.4f, 0.6f, 0.9f, 1.3f, 1.8f, 2.4f}) {
            const std::vector<float> tones = TonesAt(static_cast<long>(time * Samples::Rate), Window);
            for (auto row = tones.begin(); row != tones.end(); row += BandHeight) {
                bands.push_back(Max(0, std::accumulate(row, row + BandHeight, 0.0f) / BandHeight - darkest));
            }
        }
        return bands;
    }

private:
    static constexpr int Height = WaveHeight + ToneHeight + MeanHeight;

    void Set(int x, int y, float red, float green, float blue) {
        unsigned char* const pixel = &pixels[static_cast<size_t>((y * Width + x) * 3)];
        const float parts[] = {red, green, blue};
        for (int i = 0; i < 3; ++i) pixel[i] = static_cast<unsigned char>(255 * Clamp01(parts[i]));
    }

    void DrawWave() {
        const int height = WaveHeight / static_cast<int>(channels.size());
        const size_t frames = channels[0].size();
        for (size_t channel = 0; channel < channels.size(); ++channel) {
            const int middle = height / 2 + height * static_cast<int>(channel);
            for (int x = 0; x < Width; ++x) {
                const auto frameAt = [&](int column) { return &channels[channel][0] + frames * column / Width; };
                const auto [low, high] = std::minmax_element(frameAt(x), std::max(frameAt(x) + 1, frameAt(x + 1)));
                const auto y = [&](float value) {
                    return middle - static_cast<int>(value * static_cast<float>(height / 2 - 1));
                };
                for (int at = y(*high); at <= y(*low); ++at) Set(x, at, 0.4f, 0.8f, 1);
            }
        }
    }

    /// In dB for each height of the picture, from low to high tones.
    std::vector<float> TonesAt(long middle, size_t size) const {
        std::vector<std::complex<float>> values(size);
        for (size_t i = 0; i < size; ++i) {
            const long at = middle + static_cast<long>(i) - static_cast<long>(size / 2);
            if (at < 0 || at >= static_cast<long>(channels[0].size())) continue;
            const float window = 0.5f - 0.5f * std::cos(2 * Pi * static_cast<float>(i) / static_cast<float>(size));
            values[i] = channels[0][static_cast<size_t>(at)] * window;
        }
        Transform(values);
        std::vector<float> tones;
        const auto binAt = [&](int row) {
            return 40 * std::pow(500.0f, static_cast<float>(row) / ToneHeight) * static_cast<float>(size) /
                   Samples::Rate;
        };
        for (int row = 0; row < ToneHeight; ++row) {
            const auto first = static_cast<size_t>(binAt(row));
            const size_t last = std::max(first + 1, static_cast<size_t>(binAt(row + 1)));
            float power = 1e-12f;
            for (size_t i = first; i < last && i < size / 2; ++i) power = std::max(power, std::norm(values[i]));
            tones.push_back(10 * std::log10(power) - 20 * std::log10(static_cast<float>(size) / 4));
        }
        return tones;
    }

    void DrawTones() {
        std::vector<float> mean(ToneHeight);
        const float darkest = LoudnessOf(channels) - 70;  // dB
        const size_t size = channels[0].size() < Samples::Rate / 4 ? 1024 : 4096;
        for (int x = 0; x < Width; ++x) {
            const std::vector<float> tones = TonesAt(static_cast<long>(channels[0].size()) * x / Width, size);
            for (int row = 0; row < ToneHeight; ++row) {
                const float level = Clamp01((tones[static_cast<size_t>(row)] - darkest) / 80);
                const float line = IsDecade(row) ? 0.2f : 0;
                Set(x, WaveHeight + ToneHeight - 1 - row, level * 2 - 0.4f + line, level * 2 - 1 + line,
                    Min(level * 3, 2 - level * 2) + line);
                mean[static_cast<size_t>(row)] += std::pow(10.0f, tones[static_cast<size_t>(row)] / 10) / Width;
            }
        }
        for (int x = 0; x < Width; ++x) {
            const int row = x * ToneHeight / Width;
            const float level = Clamp01((10 * std::log10(mean[static_cast<size_t>(row)]) - darkest + 10) / 90);
            const int top = Height - static_cast<int>(level * MeanHeight);
            for (int y = Height - MeanHeight; y < Height; ++y) {
                if (y >= top) {
                    Set(x, y, 1, 0.7f, 0.3f);
                } else if (IsDecade(row)) {
                    Set(x, y, 0.3f, 0.3f, 0.3f);
                }
            }
        }
    }

    static bool IsDecade(int row) {  // 100 Hz, 1 kHz, 10 kHz
        for (const float hertz : {100.0f, 1000.0f, 10000.0f}) {
            if (row == static_cast<int>(ToneHeight * std::log(hertz / 40) / std::log(500.0f))) return true;
        }
        return false;
    }

    const Channels& channels;
    std::vector<unsigned char> pixels = std::vector<unsigned char>(Width * Height * 3);
};

void WriteWav(const std::string& path, const Samples& samples) {
    std::ofstream file(path, std::ios::binary);
    const auto put = [&](auto value) { file.write(reinterpret_cast<const char*>(&value), sizeof value); };
    const auto size = static_cast<uint32_t>(samples.values.size() * 2);
    const auto channels = static_cast<uint16_t>(samples.channels);
    file << "RIFF", put(size + 36), file << "WAVEfmt ", put(uint32_t{16}), put(uint16_t{1}), put(channels);
    put(uint32_t{Samples::Rate}), put(uint32_t{Samples::Rate} * channels * 2), put(static_cast<uint16_t>(channels * 2));
    put(uint16_t{16}), file << "data", put(size);
    file.write(reinterpret_cast<const char*>(samples.values.data()), size);
}

float Difference(const std::vector<float>& one, const std::vector<float>& other) {  // dB
    float sum = 0, heard = 1;
    for (size_t i = 0; i < one.size(); ++i) {
        sum += (one[i] - other[i]) * (one[i] - other[i]);
        if (one[i] > 0 || other[i] > 0) ++heard;
    }
    return std::sqrt(sum / heard);
}

struct Heard {
    std::string name;
    std::vector<float> character, variant;
};

void CompareAll(const std::vector<Heard>& sounds) {
    std::printf("\n%-32s %12s  most like\n", "", "variants, dB");
    for (const Heard& sound : sounds) {
        const auto distance = [&](const Heard& other) {
            return &other == &sound ? 1e9f : Difference(sound.character, other.character);
        };
        const Heard& nearest = *std::ranges::min_element(sounds, {}, distance);
        std::printf("%-32s %12.1f  %s, %.1f\n", sound.name.c_str(), Difference(sound.character, sound.variant),
                    nearest.name.c_str(), distance(nearest));
    }
}

Heard Show(const std::string& name, const SoundClip& clip, const std::string& folder) {
    const auto start = std::chrono::steady_clock::now();
    const Samples& samples = *clip.GetSamples(0, SoundClip::Patience::Waits);
    const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
    const Channels channels = ChannelsOf(samples);
    float peak = 0, jump = 0, largest = 0;
    for (const auto& channel : channels) {
        for (size_t i = 0; i < channel.size(); ++i) {
            peak = std::max(peak, std::abs(channel[i]));
            if (i > 0) largest = std::max(largest, std::abs(channel[i] - channel[i - 1]));
        }
        jump = std::max(jump, std::abs(channel.back() - (clip.IsLoop() ? channel.front() : 0)));
    }
    std::string file = folder + "/" + name;
    std::replace(file.begin() + static_cast<long>(folder.size()) + 1, file.end(), '/', '-');
    const Sheet sheet(channels);
    sheet.Write(file + ".png");
    WriteWav(file + ".wav", samples);
    std::printf("%-32s %7.2f %8.1f %7.1f %9.1f %8.3f %8.3f\n", name.c_str(), clip.Length(), took.count(),
                20 * std::log10(peak), LoudnessOf(channels), jump, largest);
    const Channels variant = ChannelsOf(*clip.GetSamples(1, SoundClip::Patience::Waits));
    return {name, sheet.Character(), Sheet(variant).Character()};
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 2) return std::puts("soundSheets FOLDER [TEXT IN NAMES]"), 1;
    const Files files("data");
    Assets assets(files);
    std::filesystem::create_directories(arguments[1]);
    std::printf("%-32s %7s %8s %7s %9s %8s %8s\n", "", "s", "made, ms", "peak dB", "loudness", "end jump", "largest");
    std::vector<Heard> sounds;
    for (const std::string& name : files.List(SoundClip::Folder)) {
        if (count > 2 && name.find(arguments[2]) == std::string::npos) continue;
        sounds.push_back(Show(name, *assets.Get<SoundClip>(name), arguments[1]));
    }
    if (sounds.size() > 1) CompareAll(sounds);
}
