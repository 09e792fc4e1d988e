#include <algorithm>
#include <limits>
#include <stdexcept>

#include "core/Manager.h"
#include "engine/audio/AudioSource.h"
#include "engine/math/Scalar.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Template.h"
#include "player/manager/IPlayerManager.h"
#include "services/sound/IChannelManager.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Global::Sound {

namespace {

struct SoundChannelSetting {
    Template FIELD(sourceIdentifier);
    int FIELD(quantityLimit, 1, nullptr, {0, 100});
};

}  // namespace

class ChannelManager final : public Component, public virtual IChannelManager, public virtual IPostResolved {
    COMPONENT()

    Inject<ISoundManager> soundManager;
    InjectMission<IPlayerManager> playerManager;

    std::vector<SoundChannelSetting> FIELD(channelsSetting);
    int FIELD(defaultQuantityLimit, 5, nullptr, {0, 100});  // of channels without a setting
    // What is nearer to the player stays ...
    float FIELD(minCriticalRadius, 0.8f, "m");  // ... in any case
    float FIELD(maxCriticalRadius, 1.5f, "m");  // ... when another sound is only nearer

    struct Channel {
        Template source;
        int quantityLimit;
        float spatialBlend;
        std::vector<int> soundsIds;
    };
    std::vector<Channel> channels;

    void PostResolved() override {
        for (const auto& [source, quantityLimit] : channelsSetting) AddChannel(source, quantityLimit);
    }

    Channel& AddChannel(const Template& source, int quantityLimit) {
        const AudioSource* const settings = source.Find<AudioSource>();
        if (!settings) throw std::runtime_error("the sound source " + source.Name() + " has no AudioSource");
        return channels.emplace_back(Channel{source, quantityLimit, settings->spatialBlend, {}});
    }
    Channel& ChannelOf(const Template& source) {
        const auto isIt = [&](const Channel& channel) { return channel.source == source; };
        const auto found = std::find_if(channels.begin(), channels.end(), isIt);
        return found == channels.end() ? AddChannel(source, defaultQuantityLimit) : *found;
    }

    bool FillChannelWith(const Template& source, int soundId, Vec3 position) override {
        Channel& channel = ChannelOf(source);
        if (static_cast<int>(channel.soundsIds.size()) >= channel.quantityLimit) {
            const int leastMissed = FindLeastMissed(channel, position);
            if (leastMissed == ISoundManager::NoPlayback) return false;
            soundManager->Stop(leastMissed);
        }
        channel.soundsIds.push_back(soundId);
        return true;
    }

    /// The farthest one, if it is farther away than the new one; else the one that ends next.
    int FindLeastMissed(const Channel& channel, Vec3 position) const {
        const bool hasPlace = channel.spatialBlend > 0.5f && playerManager;
        const Vec3 player = hasPlace ? playerManager->GetPlayerPosition() : Vec3();
        float farthest = channel.spatialBlend * maxCriticalRadius;
        if (hasPlace) farthest = Max(farthest, channel.spatialBlend * Distance(position, player));
        float soonest = std::numeric_limits<float>::infinity();
        int far = ISoundManager::NoPlayback, ending = ISoundManager::NoPlayback;
        for (const int id : channel.soundsIds) {
            const float distance = hasPlace ? soundManager->GetDistanceToPoint(id, player) : 0;
            if (hasPlace && distance > farthest) {
                far = id;
                farthest = distance;
            }
            const float rest = soundManager->GetTimeToEnd(id);
            if (rest < soonest && (!hasPlace || distance > channel.spatialBlend * minCriticalRadius)) {
                ending = id;
                soonest = rest;
            }
        }
        return far == ISoundManager::NoPlayback ? ending : far;
    }

    void ClearChannelFrom(int soundId) override {
        for (Channel& channel : channels) std::erase(channel.soundsIds, soundId);
    }
};

}  // namespace Vontra::Zan::Global::Sound
