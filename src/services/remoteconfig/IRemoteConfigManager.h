#pragma once

#include <cstdint>
#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::RemoteConfig {

/// Each is the key of its value, too.
ENUM(RemoteConfigParameterName, MobHealth = 0, MobDamage = 1, MobQuantity = 2, CameraAcceleration = 3, CameraFlinch = 4,
     AudienceNumber = 5, IsSystemLanguage = 6, IsAutoAttack = 7, RewardAdsTime = 8, InterstitialAdsTime = 10,
     GameplayStatusUpdateTime = 20, MediumQualityFPSThreshold = 30, HighQualityFPSThreshold = 40,
     UltraQualityFPSThreshold = 50, ApplyResolutionScale = 60, EnableAnalytics = 80, EnableCurrentTracking = 90,
     EnableTotalTracking = 100, EnableFSAfterDeath = 120, FirebaseAccessToken = 130, EnableDontDie = 140)

struct OnLoadRemoteConfigEvent : BaseEvent {};
struct OnLoadRemoteConfigEventParametrs {};

/// Values that can be changed for all players at once. The game has its own until the others are loaded, some moments
/// after the start.
class IRemoteConfigManager
    : public virtual IBean,
      public virtual IEventController<OnLoadRemoteConfigEvent, OnLoadRemoteConfigEventParametrs> {
public:
    // What has no such value reads as 1, 1, an empty text and false.
    virtual int64_t GetLongValue(RemoteConfigParameterName parameterName) const = 0;
    virtual double GetDoubleValue(RemoteConfigParameterName parameterName) const = 0;
    virtual std::string GetStringValue(RemoteConfigParameterName parameterName) const = 0;
    virtual bool GetBoolValue(RemoteConfigParameterName parameterName) const = 0;
};

}  // namespace Vontra::Zan::Global::RemoteConfig

namespace Vontra {
using namespace Zan::Global::RemoteConfig;
}
