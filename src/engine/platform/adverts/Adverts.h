#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Action.h"

namespace engine {

/// What one impression of an advert earned.
struct AdvertRevenue {
    int64_t value = 0;     ///< millionths of the currency's unit
    std::string currency;  ///< "EUR"
    int precision = 0;     ///< how the value is known: 0 unknown, 1 estimated, 2 given by the publisher, 3 exact
    std::string source;    ///< who served it
};

struct AdvertEvent {
    enum Kind {
        Loaded,        ///< of banners
        FailedToLoad,  ///< of banners
        Opened,
        FailedToShow,
        Earned,  ///< the reward; it may come up to 0.1 s after Closed
        Closed,
        Paid,
    };
    Kind kind;
    AdvertRevenue revenue = {};  ///< of Paid
};

/// A strip that shows until this is destroyed.
class Banner {
public:
    static constexpr int Width = 320, Height = 50;  // in density-independent units
    virtual ~Banner() = default;
};

/// An advert over the whole screen, loaded and to be shown once.
class FullScreenAdvert {
public:
    virtual ~FullScreenAdvert() = default;
    virtual bool CanShow() const = 0;
    /// Other adverts, and their destruction, don't disturb one that shows.
    virtual void Show(Action<void(const AdvertEvent&)> happened) = 0;
};

/// An advertising network. Everything it tells comes later, on the main thread.
class Adverts {
public:
    enum class Kind { Interstitial, Rewarded };
    using Events = Action<void(const AdvertEvent&)>;

    virtual ~Adverts() = default;
    /// Before this is answered nothing else may be asked.
    virtual void Initialise(Action<void()> ready) = 0;
    /// A wish for the partner who fills what the network itself can't, such as the player's consent.
    virtual void SetPartnerData(const std::string& key, const std::string& value) = 0;
    /// The identifier that advertisers know this player by, or an empty text.
    virtual void RequestPlayerId(Action<void(const std::string&)> answer) = 0;

    /// `x` and `y` in density-independent units from the upper left corner.
    virtual std::unique_ptr<Banner> ShowBanner(const std::string& unit, int x, int y, Events happened) = 0;
    /// The answer is null when there is no advert.
    virtual void Load(Kind kind, const std::string& unit, Action<void(std::unique_ptr<FullScreenAdvert>)> loaded) = 0;
};

}  // namespace engine
