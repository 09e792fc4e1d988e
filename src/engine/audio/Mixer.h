#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Describe.h"

namespace engine {

/// Sounds that are made louder and softer together.
struct MixerGroup {
    std::string FIELD(name);
    std::string FIELD(parameter);  ///< sets its volume
};

struct MixerLevel {
    std::string FIELD(group);
    float FIELD(volume, 0, "dB");
};

/// Volumes that all groups take on together; those not named go to 0 dB.
struct MixerSnapshot {
    std::string FIELD(name);
    std::vector<MixerLevel> FIELD(levels);
};

struct MixerSettings {
    static constexpr const char* Folder = "mixers";

    std::string FIELD(masterParameter);  ///< sets the volume of everything
    std::vector<MixerGroup> FIELD(groups);
    std::vector<MixerSnapshot> FIELD(snapshots);  ///< the first one counts at the start
};

/// The volumes of groups of sounds: those that a player chose, and those of the moment.
class Mixer {
public:
    static constexpr float Silence = -80;  ///< dB, from where on nothing is heard

    explicit Mixer(MixerSettings settings);

    /// In dB. Throws std::invalid_argument for a parameter that the data doesn't have.
    void SetParameter(std::string_view name, float decibels);
    float Parameter(std::string_view name) const;
    /// Throws std::invalid_argument too.
    void TransitionTo(std::string_view snapshot, float seconds);

    void Advance(float seconds);
    bool HasGroup(std::string_view name) const;
    /// A factor from 0 on.
    float VolumeOf(std::string_view group) const;

private:
    struct Level {
        float parameter = 0, now = 0, target = 0;  // dB
    };

    Level& LevelOf(std::string_view parameter);

    const MixerSettings settings;
    std::vector<Level> levels;  // of the groups; the last one is the master
    float transitionLeft = 0;   // s
};

}  // namespace engine
