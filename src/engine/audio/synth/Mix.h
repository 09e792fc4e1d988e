#pragma once

#include <vector>

namespace engine {

struct SoundEcho;
struct SoundRoom;

/// The sum of what a sound consists of.
class Mix {
public:
    Mix(int frames, int channels, bool loops);

    /// What reaches past the end of a loop is heard at its start.
    void Add(const std::vector<float>& voice, int firstFrame, float volume, float pan, float wet);
    void AddEcho(const SoundEcho& echo);
    void AddRoom(const SoundRoom& room);  ///< the last that is added
    /// Centres a loop's wave, brings its peak to 1, presses and bends it by that much; 0 for not at all.
    void Finish(float press, float drive);

    using Channels = std::vector<std::vector<float>>;
    const Channels& Result() const { return dry; }

private:
    template <class Effect>
    void Run(Effect effect, float tail, bool isPassedOn);
    /// Brings up what is soft, as recordings do: the body of a sound behind its crack.
    void Press(float amount);

    const int frames;
    const bool loops;
    Channels dry, sent;  // sent: what echo and room hear
};

}  // namespace engine
