/*
 * Checks what reaches an analytics service, and when. A Run is one start of the game: it sets
 * clock and device, starts the managers and gives them a FakeService, which writes calls into one
 * line of text and is ready only when the test says so. The two stores of preferences lie outside,
 * in Fixture, so that several Runs share them as starts of one installed game do. Further tests
 * read the consent texts and the table of events.
 */
#include <doctest/doctest.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/data/Assets.h"
#include "engine/data/Files.h"
#include "engine/platform/analytics/Analytics.h"
#include "engine/platform/consent/ConsentForm.h"
#include "engine/platform/device/SimulatedClock.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/platform/preferences/Preferences.h"
#include "services/analytics/AnalyticsEvents.h"
#include "services/analytics/IAnalyticsAdapter.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/analyticsservice/IAnalyticsServiceManager.h"
#include "services/sharedpreferences/ISharedPreferencesManager.h"
#include "services/timemanager/ITimeManager.h"
#include "tests/TestContext.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;
using Zan::Global::Analytics::AnalyticsEvents;
using Zan::Global::Analytics::IAnalyticsAdapter;

namespace {

struct FakeService final : engine::Analytics {
    // Keeps the question open: the test calls ready itself and so decides when the service can be
    // used.
    void CheckDependencies(Action<void(bool)> answer) override { ready = std::move(answer); }
    void SetCollecting(bool value) override { log += value ? "on " : "off "; }
    void LogEvent(const std::string& name, const Value::Map& parameters) override {
        log += name + (parameters.empty() ? "" : Value(parameters).Write()) + " ";
    }
    void SetUserProperty(const std::string& name, const std::string& value) override {
        log += name + "=" + value + " ";
    }
    void SetUserId(const std::string&) override { log += "id "; }
    std::string Take() { return std::exchange(log, {}); }

    Action<void(bool)> ready;
    std::string log;
};

struct FakeConsentForm final : ConsentForm, System {
    void Update(Answer) override {}
    bool IsAvailable() const override { return true; }
    void ShowIfRequired(Answer) override {}
    std::string Text(const std::string& key) const override {
        return key == "IABTCF_PurposeConsents" ? purposes : partners;
    }
    std::string purposes, partners;
};

/// One start of the game.
struct Run {
    explicit Run(FakePreferenceManager& saved, engine::Preferences& plain, float days = 0)
        : test(saved, plain, service) {
        // Shifted before the managers start, so that they find the later day from the beginning.
        test.world.AddSystem<SimulatedClock>(test.world.GetTime()).Shift(TimeSpan::FromDays(days));
        test.world.AddSystem<SimulatedDevice>(ApplicationInfo(), "");
        test.Start<ISharedPreferencesManager>();
        test.Start<IAnalyticsServiceManager>();
        test.Start<ITimeManager>();
        test.Start<IAnalyticsAdapter>();
    }
    IAnalyticsManager& StartAnalytics(const char* settings = "{analyticsEvents: 'Events'}") {
        return test.Start<IAnalyticsManager>(settings);
    }

    // Declared before test, which is given it: service has to exist first and go last.
    FakeService service;
    TestContext test;
};

struct Fixture {
    FakePreferenceManager saved;
    engine::Preferences plain;
    LogCapture log;
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "what was sent before the service is ready reaches it in order, if it may collect") {
    Run run(saved, plain);
    IAnalyticsManager& analytics = run.StartAnalytics();
    analytics.SendEventParams(AnalyticsEventType::IAPForBuild, "",
                              {{"ObjectName", "Gym"}, {"Vip", true}, {"Level", 2}});
    // Nothing may reach the service yet, not even the calls of the start itself.
    CHECK(run.service.Take() == "");
    run.service.ready(true);
    // First the permission to collect, the property and the id, then the events of the start, then
    // the one sent above. Vip was sent too but isn't expected here.
    CHECK(run.service.Take() ==
          "on sign_up_method=Google id st_session zan_open_time=1903867200000 re_day_0 "
          "ia_for_build{\"ObjectName\":\"Gym\",\"Level\":2} ");

    analytics.SendEvent(AnalyticsEventType::QuestStart, "Race 1");
    analytics.SendEvent(AnalyticsEventType::Disabled);
    // What is sent while analytics is off is dropped, not kept: RateUs and level 2 don't turn up
    // after it is on again. Disabled sends nothing either.
    analytics.SetAnalyticsEnabled(false);
    analytics.SendEvent(AnalyticsEventType::RateUs);
    analytics.SetUserProperty("level", "2");
    analytics.SetAnalyticsEnabled(true);
    analytics.SetUserProperty("level", "3");
    CHECK(run.service.Take() == "qu_start_Race 1 level=3 ");
}

TEST_CASE_FIXTURE(Fixture, "names outside are short and plain") {
    Run run(saved, plain);
    IAnalyticsManager& analytics = run.StartAnalytics("{analyticsEvents: 'Odd'}");
    run.service.ready(true);
    run.service.Take();
    for (const AnalyticsEventType type :
         {AnalyticsEventType::QuestStart, AnalyticsEventType::QuestDone, AnalyticsEventType::RateUs}) {
        analytics.SendEvent(type, "12");
    }
    // Three events were sent, each with "12", but only two names may come out.
    CHECK(run.service.Take() == "qu_levelup_lv12 ra ");
    CHECK_THROWS_AS(analytics.SendEvent(AnalyticsEventType::FPS), std::logic_error);
}

TEST_CASE_FIXTURE(Fixture, "each start is counted, and returns after whole days") {
    // The days count from the same beginning for each call, not from the last start, and saved
    // carries over, so the calls must keep their order.
    const auto startAfter = [&](float days) {
        Run run(saved, plain, days);
        run.service.ready(true);
        run.service.Take();
        run.StartAnalytics();
        return run.service.Take();
    };
    CHECK(startAfter(0) == "st_session zan_open_time=1903867200000 re_day_0 ");
    // From start to start 0.9, 2.2, 4.4 and 0.1 days pass. re_return is expected only where that
    // is a whole day or more, and re_day_7 only at the first start on day 7.
    CHECK(startAfter(0.9f) == "st_session ");
    CHECK(startAfter(3.1f) == "st_session re_return ");
    CHECK(startAfter(7.5f) == "st_session re_day_7 re_return ");
    CHECK(startAfter(7.6f) == "st_session ");
}

TEST_CASE_FIXTURE(Fixture, "nothing is collected that the player didn't allow") {
    struct Case {
        int isEuropean;
        const char* purposes;
        const char* collecting;
    };
    // With isEuropean 1 the tenth character of the purposes decides: nine ones have none,
    // "1111111110" has 0 there, and only "0000000001" allows collecting. With 0 an empty text is
    // enough.
    for (const Case& each : {Case{0, "", "on "}, Case{1, "", "off "}, Case{1, "111111111", "off "},
                             Case{1, "1111111110", "off "}, Case{1, "0000000001", "on "}}) {
        plain.SetInt("EuropeanUserKey", each.isEuropean);
        Run run(saved, plain);
        run.test.world.AddSystem<FakeConsentForm>().purposes = each.purposes;
        run.service.ready(true);
        CHECK(run.service.Take().starts_with(each.collecting));
    }
}

TEST_CASE_FIXTURE(Fixture, "partners are read from the form's text") {
    Run run(saved, plain);
    auto& consent = run.test.Start<ISharedPreferencesManager>();
    auto& form = run.test.world.AddSystem<FakeConsentForm>();
    using Ids = std::vector<std::string>;
    CHECK(consent.GetNonIabVendorConsents() == Ids{});
    // Ids stand between the first "~" and the next, split at dots: "1033.3234" gives two, and
    // "dv.7" is left out. An empty part gives one empty id, a text without "~" none.
    form.partners = "2~1033.3234~dv.7";
    CHECK(consent.GetNonIabVendorConsents() == Ids{"1033", "3234"});
    form.partners = "2~";
    CHECK(consent.GetNonIabVendorConsents() == Ids{""});
    form.partners = "2";
    CHECK(consent.GetNonIabVendorConsents() == Ids{});
}

TEST_CASE("the table of events has one row for each that can be sent") {
    const Files files(GAME_DATA);
    Assets assets(files);
    const Asset<AnalyticsEvents> table = assets.Get<AnalyticsEvents>("Events");
    CHECK(assets.Mistakes().empty());
    // Duplicates are kept, so a missing row and a doubled one both fail. The expected values
    // aren't sorted here: they rely on Members giving them in rising order, with Disabled first.
    std::vector<int> types;
    for (const auto& event : table->Events) types.push_back(static_cast<int>(event.Type));
    std::sort(types.begin(), types.end());
    std::vector<int> expected;
    for (const EnumNames::Member& member : NamesOf(AnalyticsEventType()).Members()) expected.push_back(member.value);
    expected.erase(expected.begin());  // Disabled
    CHECK(types == expected);
}
