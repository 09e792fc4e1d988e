#pragma once

namespace engine {

/// Takes high tones away from white noise, as nearly all that happens does.
class ColouredNoise {
public:
    /// 3 dB an octave.
    float Pink(float white) {
        slow = 0.99765f * slow + 0.0990f * white;
        middle = 0.963f * middle + 0.2965f * white;
        fast = 0.57f * fast + 1.0527f * white;
        return 0.55f * (slow + middle + fast + 0.1848f * white);
    }
    /// 6 dB an octave.
    float Brown(float white) {
        slow += 0.0026f * (white - slow);
        return 12 * slow;
    }

private:
    float slow = 0, middle = 0, fast = 0;
};

}  // namespace engine
