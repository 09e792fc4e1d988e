#include <doctest/doctest.h>

#include "engine/cutscene/CutscenePlayer.h"
#include "engine/objects/FindShown.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "quests/rewardui/IRewardCutsceneView.h"
#include "services/light/ILightManager.h"
#include "services/storage/IStorageManager.h"
#include "services/storage/Reward.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

struct Rewards : Game {
    void Show(const std::vector<Reward>& rewards, const char* end) {
        auto& storage = Get<IStorageManager>();
        for (const Reward& each : rewards) storage.GiveReward(each);
        view.Open(storage.GetUIRewardItems(rewards), [this, end] { news += end; });
    }
    void Press() {
        screen.Press(0, {600, 300});
        Run(0.1f);
        screen.Release(0, {600, 300});
        Run(0.1f);
    }
    /// What the caption says, or nothing.
    std::string Caption() const {
        for (const char* each : {"RewardCutscene/CountChange/Amount", "RewardCutscene/ForWeapon/ItemName"}) {
            if (screen.IsShown(each)) return screen.Text(each);
        }
        return {};
    }

    IRewardCutsceneView& view = Get<IRewardCutsceneView>();
    ScreenProbe screen{world};
    std::string news;
};

}  // namespace

TEST_CASE_FIXTURE(Rewards, "what he gets is presented one after the other, and what comes meanwhile joins it") {
    const auto light = Get<ILightManager>().GetCurrentLightType();
    Show({{"Currency/Money", 500}, {"Weapon/Pistol/Pistol1"}, {"Currency/Gems", 50}}, "first ");
    Run(0.1f);
    CHECK(!screen.IsShown("MainMenu"));
    CHECK(Caption() == "+50");
    Show({{"Item/Armor", 3}, {"Currency/Gems", 7}}, "second ");
    for (const char* next : {"+7", "+500"}) {  // these make way by themselves
        for (int i = 0; i < 50 && Caption() != next; ++i) Run(0.1f);
        CHECK(Caption() == next);
    }
    for (int i = 0; i < 50 && Caption() != "Kestrel 9"; ++i) Run(0.1f);
    Press();  // it has appeared
    CHECK(screen.IsShown("RewardCutscene/NextButton"));
    Press();
    CHECK(Caption() == "+3");
    CHECK(news.empty());
    Press();
    Press();
    CHECK(news == "first second ");
    CHECK(!view.IsActive());
    CHECK(screen.IsShown("MainMenu"));
    CHECK(Get<ILightManager>().GetCurrentLightType() == light);
}

TEST_CASE_FIXTURE(Rewards, "a new ability is shown again and again until he goes on") {
    Show({{"Ability/Rope"}}, "over");
    Run(1);
    const auto* const deed = FindComponent<CutscenePlayer>(*FindShown(world, "Idle/Appear"));
    int times = 0;
    for (int i = 0; i < 80; ++i) {
        const bool before = deed->IsPlaying();
        Run(0.1f);
        times += !before && deed->IsPlaying();
    }
    CHECK(times == 2);
    Press();
    CHECK(news == "over");
    CHECK(screen.IsShown("MainMenu"));
}

TEST_CASE_FIXTURE(Rewards, "where nothing is to be presented it is over at once, but not before it has begun") {
    view.Open(std::vector{ItemViewInfo()}, [this] { news += "over"; });
    CHECK(news.empty());
    Run(0.1f);
    CHECK(news == "over");
    CHECK(screen.IsShown("MainMenu"));
}
