// The stand-ins for outside services, each on a simulated device.
#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/platform/adverts/PlaceholderAdverts.h"
#include "engine/platform/analytics/LocalAnalytics.h"
#include "engine/platform/consent/LocalConsentForm.h"
#include "engine/platform/device/SimulatedClock.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/platform/packs/LocalAssetPacks.h"
#include "engine/platform/remote/LocalRemoteConfig.h"
#include "engine/platform/store/TestStore.h"
#include "tests/engine/platform/FakeCards.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

namespace {

// The order of the members matters: files, world and device are built from the folder or from each
// other, so the folder comes first and is destroyed last.
struct Desk {
    TestFolder folder;
    Files files{folder.path};
    World world{files};
    Time& time = world.GetTime();
    SimulatedDevice device{{}, folder.path};
    FakeCards cards;

    template <class Service>
    void Run(Service& service, float seconds) {
        // The services here aren't systems of the world, so their Frame() is called by hand, after
        // the world's frame has moved the time on. Unscaled time sets the end.
        for (const double end = time.UnscaledNow() + seconds; time.UnscaledNow() < end;) {
            world.RunFrame(0.05f);
            service.Frame();
        }
    }
};

std::string NameOf(const AdvertEvent& event) {
    // Indexed by the event's kind, so the names must stand in the order of that enumeration.
    static const char* const names[] = {"loaded", "not loaded", "opened", "not shown", "earned", "closed", "paid"};
    return std::string(names[event.kind]) + " ";
}

// Writes down what the store reports, in order, so that one comparison checks the events and their
// sequence. `last` keeps the number that a later Confirm() needs.
struct Customer final : StoreListener {
    std::string story;
    int64_t last = 0;
    void ProductsArrived(const std::vector<Product>& products) override {
        story += std::to_string(products.size()) + " products ";
    }
    void PurchaseCompleted(const Purchase& purchase) override {
        last = purchase.number;
        story += purchase.product + std::to_string(purchase.number) + " ";
    }
    void PurchaseFailed(const std::string& product) override { story += "no " + product + " "; }
};

}  // namespace

TEST_CASE_FIXTURE(Desk, "who watches an advert to its end earns the reward") {
    const struct {
        AdvertSettings settings;
        Adverts::Kind kind;
        bool closeEarly;
        const char* story;
    } cases[] = {{{}, Adverts::Kind::Rewarded, false, "opened earned closed "},
                 {{}, Adverts::Kind::Rewarded, true, "opened closed "},
                 {{}, Adverts::Kind::Interstitial, false, "opened closed "},
                 {{.lateReward = 0.1f}, Adverts::Kind::Rewarded, false, "opened closed earned "},
                 {{.paid = true}, Adverts::Kind::Interstitial, true, "opened paid closed "},
                 {{.failsToShow = true}, Adverts::Kind::Rewarded, false, "not shown "},
                 {{.noFill = {AdvertFormat::Rewarded}}, Adverts::Kind::Rewarded, false, "no advert"}};
    for (const auto& each : cases) {
        PlaceholderAdverts adverts(each.settings, device, cards, time);
        std::unique_ptr<FullScreenAdvert> advert;
        // Stays as it is when loading hands over no advert, as in the case with `noFill`.
        std::string story = "no advert";
        adverts.Load(each.kind, "", [&](std::unique_ptr<FullScreenAdvert> loaded) { advert = std::move(loaded); });
        // The answer comes in a later frame, never from within Load().
        CHECK(!advert);
        Run(adverts, 1);
        if (advert) {
            story.clear();
            advert->Show([&](const AdvertEvent& event) {
                story += NameOf(event);
                // Destroys the advert from inside its own callback, as a game may well do, so the
                // caller must not touch it afterwards.
                if (event.kind == AdvertEvent::Closed) advert.reset();
            });
            // Show() doesn't report within the call either.
            CHECK(story.empty());
            Run(adverts, 2.5f);
            // After 2.5 seconds the card is still up, unless the advert failed to show; pressing
            // its button now leaves before the reward. Otherwise the next four seconds bring it to
            // its end.
            if (cards.onScreen && each.closeEarly) cards.Press(0);
            Run(adverts, 4);
        }
        CHECK(story == each.story);
        CHECK(cards.onScreen == 0);
    }
}

TEST_CASE_FIXTURE(Desk, "banners show at their place until they are dropped, also while they load") {
    PlaceholderAdverts adverts({}, device, cards, time);
    std::string story;
    const auto tell = [&](const AdvertEvent& event) { story += NameOf(event); };
    auto banner = adverts.ShowBanner("", 64, 670, tell);
    Run(adverts, 1);
    CHECK(cards.card.place == Rect{64, 0, 320, 50});
    CHECK(cards.onScreen == 1);
    // The new banner is made first, then the assignment drops the old one. The new one is still
    // loading, so no card is left.
    banner = adverts.ShowBanner("", 0, 0, tell);
    CHECK(cards.onScreen == 0);
    // Dropped while it loads, so it must never report: three banners are asked for, but the story
    // has two events.
    banner.reset();
    device.networkReachable = false;
    banner = adverts.ShowBanner("", 0, 0, tell);
    Run(adverts, 1);
    CHECK(story == "loaded not loaded ");
}

TEST_CASE_FIXTURE(Desk, "a purchase is handed over until it is confirmed, over restarts too, one at a time") {
    device.isForDevelopers = true;
    const StoreSettings settings{.products = {{"gems", "0,99 €", "0.99", "EUR"}, {"car", "4,99 €", "4.99", "EUR"}}};
    Customer customer;
    {
        TestStore store(settings, device, cards, time);
        store.Connect(customer);
        Run(store, 2);
        // Not among the products, so it fails without a dialog.
        store.Buy("plane");
        store.Buy("gems");
        store.Buy("car");  // while the dialog for the gems is open
        CHECK(cards.card.text.find("Nothing is charged") != std::string::npos);
        // Buttons 2 and 1 turn the purchase down and 0 accepts it. After each refusal the gems are
        // asked for again, so that the next press finds a dialog.
        for (int button : {2, 1, 0}) {
            cards.Press(button);
            Run(store, 0.1f);
            if (button) store.Buy("gems");
        }
        // Bought while the gems are still unconfirmed, so it is held back: "car2" is missing from
        // the story of this run.
        store.Buy("car");
        cards.Press(0);
        Run(store, 1);
        // Without a network there is still a dialog, but it can only tell so, and the purchase
        // fails.
        device.networkReachable = false;
        store.Buy("car");
        CHECK(cards.card.text.find("can't be reached") != std::string::npos);
        cards.Press(0);
        Run(store, 0.1f);
        device.networkReachable = true;
        CHECK(customer.story == "2 products no plane no car no gems no gems gems1 no car ");
    }
    customer.story.clear();
    // A new store on the same device stands for the restart. The gems are handed over again
    // because nobody confirmed them.
    TestStore store(settings, device, cards, time);
    store.Connect(customer);
    Run(store, 2);
    // Confirming the gems makes way for the car. The doubled call must neither repeat a purchase
    // nor skip one.
    store.Confirm(customer.last);
    store.Confirm(customer.last);
    Run(store, 1);
    // Now the car is confirmed too, and nothing more may follow.
    store.Confirm(customer.last);
    Run(store, 1);
    CHECK(customer.story == "2 products gems1 car2 ");
}

TEST_CASE_FIXTURE(Desk, "consent is asked for once where it applies, and kept as other programs read it") {
    const ConsentSettings settings{
        .applies = true, .purposes = {"Store", "Measure", "Improve"}, .vendors = {{"1033", "A"}, {"3234", "B"}}};
    std::string story;
    const auto tell = [&](const std::string& error) { story += error.empty() ? "done " : error; };
    LocalConsentForm form(settings, device, cards, time);
    device.networkReachable = false;
    form.Update(tell);
    Run(form, 1);
    // The error arrives through the same callback that otherwise gets an empty text.
    CHECK(story == "there is no network");
    CHECK(!form.IsAvailable());

    device.networkReachable = true;
    form.Update(tell);
    Run(form, 1);
    CHECK(form.IsAvailable());
    form.ShowIfRequired(tell);
    // Three purposes and two vendors, in this order. The press below relies on that.
    REQUIRE(cards.card.choices.size() == 5);
    // Before the user has answered, nothing is stored, not even a refusal.
    CHECK(form.Text("IABTCF_PurposeConsents") == "");
    story.clear();
    // The purposes yes, no, yes become "101". Of the vendors, 1033 is accepted and stands before
    // the "dv." part, while the refused 3234 is listed after it.
    cards.Press(2, {true, false, true, true, false});
    // The press is only noted; the card goes and the caller is told in the next frame.
    CHECK(cards.onScreen == 1);
    Run(form, 0.1f);
    CHECK(cards.onScreen == 0);
    CHECK(form.Text("IABTCF_PurposeConsents") == "101");
    CHECK(form.Text("IABTCF_AddtlConsent") == "2~1033~dv.3234");
    // The choice is known by now, so no card appears, but the callback still comes, which makes
    // the second "done".
    form.ShowIfRequired(tell);
    CHECK(cards.onScreen == 0);
    Run(form, 0.1f);
    CHECK(story == "done done ");
}

TEST_CASE_FIXTURE(Desk, "asset packs are folders; a missing one fails") {
    std::filesystem::create_directory(folder / "menu");
    LocalAssetPacks packs({.loadTime = 1}, folder.path, time);
    const auto menu = packs.Request("menu"), missing = packs.Request("city");
    // Half of the loading time of one second, so the progress is one half, compared roughly
    // because it is summed up from frames.
    Run(packs, 0.5f);
    CHECK(menu->status == AssetPack::Status::OnItsWay);
    CHECK(menu->progress == doctest::Approx(0.5));
    Run(packs, 1);
    CHECK(menu->status == AssetPack::Status::Loaded);
    CHECK(menu->folder == folder / "menu");
    // There is no folder "city", so this request ends as failed while the other one succeeds.
    CHECK(missing->status == AssetPack::Status::Failed);
}

TEST_CASE_FIXTURE(Desk, "a simulated machine is as late after a restart as it was before") {
    const std::string file = folder / "clock.json5";
    {
        SimulatedClock clock(time, file);
        // Sleeping moves the uptime and the wall clock alike, while Shift() moves the wall clock
        // alone, so the uptime stays at 3600.
        clock.Sleep(3600);
        clock.Shift(TimeSpan::FromDays(1));
        CHECK(clock.Uptime() == 3600);
    }
    const SimulatedClock clock(time, file);
    CHECK(clock.Uptime() == 3600);
    // From noon on the first of May, an hour of sleep and a day of shift lead to 13:00 on the
    // second.
    CHECK(clock.UtcNow() == DateTime(2030, 5, 2, 13));
}

TEST_CASE_FIXTURE(Desk, "events are written only while collecting is allowed") {
    // Without a file this clock begins at a fixed moment, so the written line can be compared as a
    // whole.
    const SimulatedClock clock(time);
    LocalAnalytics analytics({}, folder.path, clock, time);
    // Dropped, not put off: allowing the collection later doesn't bring it back.
    analytics.LogEvent("lost", {});
    analytics.SetCollecting(true);
    analytics.LogEvent("start", {{"day", 7}});
    analytics.SetCollecting(false);
    analytics.SetUserId("lost");
    const std::string event =
        R"({"time":"2030-05-01T12:00:00.0000000Z","kind":"event","name":"start","parameters":{"day":7}})"
        "\n";
    CHECK(folder.Read("analytics.jsonl") == event);

    // A file that has grown for long begins anew.
    folder.Write("analytics.jsonl", std::string(1 << 20, '\n'));
    // The first event finds the file at 1 MiB and replaces it, and the second is appended, so
    // exactly two lines remain.
    analytics.SetCollecting(true);
    analytics.LogEvent("start", {{"day", 7}});
    analytics.LogEvent("start", {{"day", 7}});
    CHECK(folder.Read("analytics.jsonl") == event + event);
}

TEST_CASE_FIXTURE(Desk, "remote values come from a file, over defaults, once they are activated") {
    LogCapture log;
    LocalRemoteConfig config({.secrets = "secrets.json5"}, files, time);
    int answers = 0;
    const auto count = [&] { ++answers; };
    config.SetDefaults({{"period", 180}, {"threshold", 35.5}, {"switch", true}}, count);
    config.Fetch(count);
    Run(config, 1);
    // There is no remote.json5 yet. The defaults must outlast this failure.
    CHECK(config.LastFetch() == RemoteConfig::FetchStatus::Failure);
    CHECK(log.Take() == std::vector<std::string>{"warning: remote.json5: no such data file"});

    folder.Write("remote.json5", "{period: 60, threshold: '40,5', switch: false}");
    folder.Write("secrets.json5", "{key: 'not for all', remote: {token: 'open sesame'}}");
    config.Fetch(count);
    Run(config, 1);
    CHECK(config.LastFetch() == RemoteConfig::FetchStatus::Success);
    // Fetched values wait: until Activate() the default still holds.
    CHECK(config.GetInt("period") == 180);
    config.Activate(count);
    Run(config, 1);
    // One answer for the defaults, two for the fetches and one for the activation, so the failed
    // fetch answered as well.
    CHECK(answers == 4);
    CHECK(config.GetInt("period") == 60);
    CHECK(config.GetText("threshold") == "40,5");
    // "40,5" is no whole number, so there is no result, and the default that it replaced doesn't
    // come back.
    CHECK(!config.GetInt("threshold"));
    CHECK(config.GetBool("switch") == false);
    CHECK(config.GetText("unknown") == "");
    CHECK(config.GetText("token") == "open sesame");
    // Only what stands under `remote` in the secrets file becomes a value; its other entries stay
    // hidden.
    CHECK(config.GetText("key") == "");

    // Without quotes the word is no valid value, so the file can't be read.
    folder.Write("secrets.json5", "{remote: {token: open_sesame}}");
    config.Fetch(count);
    Run(config, 1);
    CHECK(log.Take() == std::vector<std::string>{"warning: secrets.json5 is missing, or can't be read"});
}
