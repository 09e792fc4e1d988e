#include <doctest/doctest.h>

#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/platform/preferences/Preferences.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "services/privacypolicy/ApplicationStartManager.h"
#include "tests/DataFolder.h"
#include "tests/TestContext.h"

using namespace Vontra;

namespace {

/// A first start. One of the two packs is missing.
struct FirstStart {
    const DataFolder data{"packs"};
    const TestFolder saves;
    LogCapture log;
    App app{{.headless = true, .seed = 1, .saves = saves.path, .data = data.path}};
    World& world = app.GetWorld();
    SimulatedDevice& device = world.Get<SimulatedDevice>();
    ScreenProbe screen{world};

    FirstStart() {
        std::filesystem::create_directory(data / "packs/global");
        world.GetScenes().Load("PrivacyPolicy", LoadMode::Single);
        Run(1);
        REQUIRE(screen.IsShown("PrivacyPolicyHolder"));
    }
    void Run(float seconds) {
        for (int i = 0; i < seconds * 50; ++i) world.RunFrame(Time::Step);
    }
    void Click(const char* button) {
        screen.Click(button);
        Run(0.1f);
    }
};

}  // namespace

TEST_CASE_FIXTURE(FirstStart, "a pack that doesn't come is asked for again and again, once a second") {
    Click("Accept");
    log.Take();
    Run(3);
    const size_t failures = log.Take().size();
    CHECK(failures >= 2);
    CHECK(failures <= 3);
    CHECK(screen.Fill("FillImage") == doctest::Approx(1 / 3.0f));
    std::filesystem::create_directory(data / "packs/menu");
    Run(2);
    CHECK(screen.IsShown("Customization"));
}

TEST_CASE_FIXTURE(FirstStart, "who doesn't accept the privacy policy leaves, and is asked again next time") {
    CHECK_FALSE(screen.IsShown("LinkButton"));  // there is no page to be read
    Object& start = *world.GetScenes().Active().Find("PrivacyPolicy");
    ReadSettings(*FindComponent<Zan::Common::PrivacyPolicy::ApplicationStartManager>(start),
                 "{PolicyLink: 'https://zan'}");
    start.Find("PrivacyPolicyHolder/Card/LinkButton")->SetActive(true);
    Click("LinkButton");
    CHECK(device.openedAddresses == std::vector<std::string>{"https://zan"});
    CHECK(screen.IsShown("PrivacyPolicyHolder"));
    Click("Close");
    CHECK(device.IsQuitting());
    CHECK(world.Get<Preferences>().GetInt("PrivacyPolicyAcceptedKey") == 0);
}
