#include <array>

#include "core/Manager.h"
#include "engine/audio/Audio.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Global::Sound {

/// Feels for the walls round its object, where the player hears: a street has a tail, a room a shorter one, a beach
/// none.
class StreetWalls final : public Component {
    COMPONENT()

    LayerMask FIELD(walls);
    float FIELD(farthest, 35, "m");    ///< where a wall no longer answers
    float FIELD(highestRoom, 7, "m");  ///< a roof above him
    float FIELD(streetVolume, 0.35f, nullptr, {0, 1});
    float FIELD(roomVolume, 1, nullptr, {0, 1});
    float FIELD(streetDecay, 1.3f, "s", {0.1, 20});
    float FIELD(roomDecay, 0.45f, "s", {0.1, 20});

    Inject<Queries> queries;

    static constexpr int Directions = 8;
    static constexpr float SpeedOfSound = 343, Change = 2;  // m/s, 1/s
    std::array<float, Directions> distances{};              // m; what has no wall is at `farthest`
    int next = 0;
    bool isCovered = false;
    SoundDevice::Walls now;

    void OnEnabled() override { distances.fill(farthest); }
    void OnDisabled() override { GetWorld().Get<Audio>().SetWalls(now = {}); }

    /// One direction a frame.
    void OnAfterFrame() override {
        const Vec3 ears = Pose().Position();
        const auto free = [&](Vec3 direction, float length) {
            const auto hit = queries->Raycast({ears, direction}, length, {walls, Triggers::Ignored});
            return hit ? hit->distance : length;
        };
        distances[next] =
            free(Quat::Euler(0, 360.0f * static_cast<float>(next) / Directions, 0) * Vec3::Forward(), farthest);
        next = (next + 1) % Directions;
        if (next == 0) isCovered = free(Vec3::Up(), highestRoom) < highestRoom;
        GetWorld().Get<Audio>().SetWalls(Approach(Answer()));
    }
    SoundDevice::Walls Answer() const {
        float closed = 0, nearest = farthest;
        for (const float each : distances) {
            closed += (1 - each / farthest) / Directions;
            nearest = Min(nearest, each);
        }
        constexpr float ClosedStreet = 0.5f;  // houses on both sides
        return {(isCovered ? roomVolume : streetVolume) * Clamp01(closed / ClosedStreet),
                isCovered ? roomDecay : streetDecay, 2 * nearest / SpeedOfSound};
    }
    SoundDevice::Walls Approach(const SoundDevice::Walls& wanted) {
        const float share = Clamp01(Change * GetTime().UnscaledDelta());
        now.volume = Lerp(now.volume, wanted.volume, share);
        now.decay = wanted.decay;
        now.delay = wanted.delay;
        return now;
    }
};

}  // namespace Vontra::Zan::Global::Sound
