/*
 * Plays an advertising network with plain cards, so that a game can go through loading, showing,
 * closing and rewards without a real one. Requests put their answers into a queue by time, and
 * Frame, to be called once a frame, counts down the open advert and then gives the answers that
 * are due. Whether there is an advert is decided when the answer is due, not when it is asked for.
 * At most one full-screen advert is open at a time, and its state lives from Open to Close.
 */
#include "engine/platform/adverts/PlaceholderAdverts.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/objects/Time.h"
#include "engine/platform/device/Device.h"

namespace engine {

namespace {

const char* const title = "Advert placeholder";
// 1000 millionths make 0.001 USD, marked as an estimate.
const AdvertEvent paidEvent{AdvertEvent::Paid, {1000, "USD", 1, "Placeholder"}};

}  // namespace

// Owned by the banner, while the waiting answer holds only a weak pointer. A banner destroyed
// before it has loaded thus never shows and tells nothing; destroyed later, it takes its card with
// it.
struct PlaceholderAdverts::Strip {
    Events happened;
    std::unique_ptr<ShownCard> card;
};

class PlaceholderAdverts::StripBanner final : public Banner {
public:
    explicit StripBanner(std::shared_ptr<Strip> strip) : strip(std::move(strip)) {}

private:
    const std::shared_ptr<Strip> strip;
};

// Refers back to the service, which has to outlive it.
class PlaceholderAdverts::Placeholder final : public FullScreenAdvert {
public:
    Placeholder(PlaceholderAdverts& adverts, Kind kind) : adverts(adverts), kind(kind) {}

    bool CanShow() const override { return !shown; }
    void Show(Events happened) override {
        if (shown || adverts.showing || adverts.settings.failsToShow) {
            adverts.answers.Add(0, [happened = std::move(happened)] { happened({AdvertEvent::FailedToShow}); });
        } else {
            adverts.Open(kind, std::move(happened));
        }
        // A failed attempt uses the advert up as well: CanShow is false from now on, and another
        // Show ends in FailedToShow.
        shown = true;
    }

private:
    PlaceholderAdverts& adverts;
    const Kind kind;
    bool shown = false;
};

struct PlaceholderAdverts::Showing {
    Kind kind;
    // Shared with the queued answers, since Closed and a late reward are told after this object
    // has gone.
    std::shared_ptr<Events> happened;
    double end;  // s, unscaled
    std::unique_ptr<ShownCard> card = nullptr;
    int secondsLeft = 0;  // as the card says
    bool dismissed = false;
};

PlaceholderAdverts::PlaceholderAdverts(AdvertSettings settings, const Device& device, Cards& cards, const Time& time)
    : settings(std::move(settings)), device(device), cards(cards), time(time), answers(time) {}

PlaceholderAdverts::~PlaceholderAdverts() = default;

bool PlaceholderAdverts::CanLoad(AdvertFormat format) const {
    return std::ranges::find(settings.noFill, format) == settings.noFill.end() && device.IsNetworkReachable();
}

void PlaceholderAdverts::SetPartnerData(const std::string& key, const std::string& value) {
    LogInfo("adverts: there is no partner to tell " + key + " = " + value);
}

void PlaceholderAdverts::RequestPlayerId(Action<void(const std::string&)> answer) {
    answers.Add(0, [answer = std::move(answer)] { answer(""); });
}

std::unique_ptr<Banner> PlaceholderAdverts::ShowBanner(const std::string&, int x, int y, Events happened) {
    auto strip = std::make_shared<Strip>();
    strip->happened = std::move(happened);
    answers.Add(settings.loadTime, [this, x, y, waiting = std::weak_ptr(strip)] {
        // Held until the end of the answer, so the strip survives even if the game destroys the
        // banner while being told.
        const std::shared_ptr<Strip> strip = waiting.lock();
        if (!strip) return;
        if (!CanLoad(AdvertFormat::Banner)) return strip->happened({AdvertEvent::FailedToLoad});
        const ScreenInfo screen = device.Screen();
        const float unit = screen.density;
        Card card;
        card.title = title;
        // Turns units from the top into pixels from the bottom. With a density of 2 and a screen
        // 1000 px high, y = 0 gives a lower edge at 1000 - 50 * 2 = 900 and a height of 100, so
        // the strip touches the top.
        card.place = {x * unit, screen.height - (y + Banner::Height) * unit, Banner::Width * unit,
                      Banner::Height * unit};
        strip->card = cards.Show(card, {});
        strip->happened({AdvertEvent::Loaded});
        if (settings.paid) strip->happened(paidEvent);
    });
    return std::make_unique<StripBanner>(std::move(strip));
}

void PlaceholderAdverts::Load(Kind kind, const std::string&, Action<void(std::unique_ptr<FullScreenAdvert>)> loaded) {
    answers.Add(settings.loadTime, [this, kind, loaded = std::move(loaded)] {
        const AdvertFormat format = kind == Kind::Rewarded ? AdvertFormat::Rewarded : AdvertFormat::Interstitial;
        loaded(CanLoad(format) ? std::make_unique<Placeholder>(*this, kind) : nullptr);
    });
}

void PlaceholderAdverts::Open(Kind kind, Events happened) {
    Card card;
    card.title = title;
    card.buttons = {"Close"};
    card.refusal = 0;
    showing.reset(
        new Showing{kind, std::make_shared<Events>(std::move(happened)), time.UnscaledNow() + settings.length});
    // The button only leaves a mark, and the next CountDown closes the advert. Closing here would
    // destroy the card while it is still calling.
    showing->card = cards.Show(card, [this](int, const std::vector<bool>&) { showing->dismissed = true; });
    answers.Add(0, [this, happened = showing->happened] {
        (*happened)({AdvertEvent::Opened});
        if (settings.paid) (*happened)(paidEvent);
    });
}

void PlaceholderAdverts::Frame() {
    // Comes before Give, so that the events of an advert that closes now can go out in the same
    // frame. Opened still precedes Closed, as answers due at the same time keep their order.
    if (showing) CountDown();
    answers.Give();
}

void PlaceholderAdverts::CountDown() {
    // Rounded up, so 4.2 s read as 5 and 0 is reached only when the time is over. If the player
    // closes the card in that same frame, the advert still counts as watched.
    const int left = static_cast<int>(std::ceil(showing->end - time.UnscaledNow()));
    if (showing->dismissed || left <= 0) return Close(left <= 0);
    // The text is set only when the number changes, not in each frame.
    if (left == showing->secondsLeft) return;
    showing->secondsLeft = left;
    const bool rewarded = showing->kind == Kind::Rewarded;
    showing->card->SetText(std::to_string(left) + (rewarded ? " s until the reward" : " s"));
}

// Only a rewarded advert that ran to its end earns something. With a lateReward of 0 Earned comes
// just before Closed; with 0.05 it follows 0.05 s later, so a game has to cope with both orders.
void PlaceholderAdverts::Close(bool watched) {
    const auto tell = [&, happened = showing->happened](float delay, AdvertEvent::Kind event) {
        answers.Add(delay, [happened, event] { (*happened)({event}); });
    };
    const bool earned = watched && showing->kind == Kind::Rewarded;
    if (earned && settings.lateReward == 0) tell(0, AdvertEvent::Earned);
    tell(0, AdvertEvent::Closed);
    if (earned && settings.lateReward > 0) tell(settings.lateReward, AdvertEvent::Earned);
    // Removes the card and lets the next advert open, even before Closed has been told.
    showing.reset();
}

}  // namespace engine
