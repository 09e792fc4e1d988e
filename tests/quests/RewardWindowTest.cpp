#include <doctest/doctest.h>

#include "core/container/Contexts.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Widgets.h"
#include "quests/rewardui/BaseRewardView.h"
#include "services/localization/ILocalizationManager.h"
#include "tests/services/panelmanager/FakeView.h"
#include "tests/services/panelmanager/PanelFixture.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;

namespace {

std::string news;

class TestRewards final : public BaseRewardView {
    COMPONENT()
    void TakeRewards(bool vip) override {
        news += "took " + std::to_string(RewardItemViews.size()) + (vip ? " with vip. " : ". ");
        BaseView::Close();
    }
};

struct FakeCutscene : FakeView<IRewardCutsceneView> {
    Action<void()> ended;
    using FakeView::Open;
    void Open(const ItemViewInfo&, Action<void()> onClose) override { ended = std::move(onClose); }
    void Open(const std::vector<ItemViewInfo>&, Action<void()> onClose) override { ended = std::move(onClose); }
};

struct Rewards : PanelFixture {
    Rewards() {
        news.clear();
        Bindora::Core::Contexts::Of(test.world).mocks.Add(cutscene);
        Bindora::Core::Contexts::Of(test.world).mocks.Add(preferences);
        test.Start<ILocalizationManager>();
        test.world.AddSystem<Widgets>(test.world.GetTime(), test.world.AddSystem<Input>(test.world.GetTime()),
                                      test.files);
        Object& canvas = test.scene.Create("Canvas");
        canvas.Add<Canvas>();
        view = FindComponent<TestRewards>(test.world.GetTemplates().Get("TestRewards").Copy(canvas));
    }
    static Action<void()> Say(const char* text) {
        return [text] { news += text; };
    }

    const ItemViewInfo cash{.Icon = "icons/cash", .Amount = 250, .IsPlural = true};
    FakeCutscene cutscene;
    FakePreferenceManager preferences;
    TestRewards* view;
};

}  // namespace

TEST_CASE_FIXTURE(Rewards, "he gets what the window shows once, however it closes") {
    view->Open({cash, cash}, Say("closed, "));
    CHECK(view->IsActive());
    SUBCASE("by its button") { view->AcceptRewardClick(false); }
    SUBCASE("by the back button") { panels.TryProcessBackButtonClick(CanSwitchCanvas::No); }
    SUBCASE("by others") { panels.CloseAllPanels(); }
    CHECK(news == "closed, took 2. ");
    CHECK_FALSE(view->IsActive());
    view->AcceptRewardClick(true);
    CHECK(news == "closed, took 2. ");
}

TEST_CASE_FIXTURE(Rewards, "the next things wait until he has taken the first ones") {
    view->Open({cash, cash}, [this] {
        news += "first, ";
        view->Open({cash, cash, cash}, Say("third, "));
    });
    view->Open({cash}, Say("second, "));
    CHECK(news.empty());
    SUBCASE("by the button") {
        view->AcceptRewardClick(false);
        CHECK(news == "first, took 2. ");
        view->AcceptRewardClick(false);
        CHECK(news == "first, took 2. second, took 1. ");
        view->AcceptRewardClick(false);
    }
    SUBCASE("by the back button") {
        for (int i = 0; i < 3; ++i) panels.TryProcessBackButtonClick(CanSwitchCanvas::No);
    }
    CHECK(news == "first, took 2. second, took 1. third, took 3. ");
    CHECK_FALSE(view->IsActive());
}

TEST_CASE_FIXTURE(Rewards, "after the scene of a single thing the window closes by itself") {
    ItemViewInfo car = cash;
    car.NeedRewardCutscene = true;
    view->Open({car}, {});
    CHECK(view->IsActive());
    const auto ended = std::move(cutscene.ended);
    SUBCASE("if it still shows that") {
        ended();
        CHECK(news == "took 1. ");
    }
    SUBCASE("but not if it shows something else by now") {
        view->Close();
        view->Open({cash}, {});
        news.clear();
        ended();
        CHECK(news.empty());
    }
}
