#pragma once

#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "engine/objects/System.h"
#include "engine/platform/Cards.h"
#include "engine/platform/LateAnswers.h"
#include "engine/platform/adverts/Adverts.h"

namespace engine {

class Device;

ENUM(AdvertFormat, Banner, Interstitial, Rewarded)

struct AdvertSettings {
    float FIELD(loadTime, 0.5f, "s", {0, 60});
    float FIELD(length, 5, "s", {0, 60});
    std::vector<AdvertFormat> FIELD(noFill);  ///< what can't be had
    bool FIELD(failsToShow, false);
    float FIELD(lateReward, 0, "s", {0, 1});  ///< how long after closing it comes; 0: before
    bool FIELD(paid, false);                  ///< reports a made-up revenue; nothing is ever earned
};

/// Cards that say what they are, in place of adverts. Whoever watches to the end earns the reward.
class PlaceholderAdverts final : public Adverts, public System {
public:
    PlaceholderAdverts(AdvertSettings settings, const Device& device, Cards& cards, const Time& time);
    ~PlaceholderAdverts() override;

    void Initialise(Action<void()> ready) override { answers.Add(settings.loadTime, std::move(ready)); }
    void SetPartnerData(const std::string& key, const std::string& value) override;
    void RequestPlayerId(Action<void(const std::string&)> answer) override;
    std::unique_ptr<Banner> ShowBanner(const std::string& unit, int x, int y, Events happened) override;
    void Load(Kind kind, const std::string& unit, Action<void(std::unique_ptr<FullScreenAdvert>)> loaded) override;

    void Frame() override;

    AdvertSettings settings;  ///< scripts change them

private:
    struct Strip;
    class StripBanner;
    class Placeholder;
    struct Showing;

    bool CanLoad(AdvertFormat format) const;
    void Open(Kind kind, Events happened);
    void CountDown();
    void Close(bool watched);

    const Device& device;
    Cards& cards;
    const Time& time;
    LateAnswers answers;
    std::unique_ptr<Showing> showing;  // at most one covers the screen
};

}  // namespace engine
