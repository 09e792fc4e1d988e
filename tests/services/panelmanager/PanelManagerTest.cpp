#include <doctest/doctest.h>

#include "engine/input/Input.h"
#include "engine/ui/Widgets.h"
#include "player/input/InputCaller.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/panelmanager/BaseView.h"
#include "services/panelmanager/IReturnablePanel.h"
#include "services/panelmanager/VehicleBaseView.h"
#include "services/tutorial/ITutorialView.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/services/panelmanager/PanelFixture.h"

using namespace Vontra;

namespace {

std::string news;  // "Map+" has got the focus, "Map-" has lost it

class TestView : public BaseView {
    COMPONENT()

    std::string FIELD(name);
    ViewType FIELD(layer, ViewType::Content);
    bool FIELD(overlaps, true);
    bool FIELD(hasBack, true);

    ViewType GetViewType() const override { return layer; }
    bool IsOverlapFocus() const override { return overlaps; }
    bool CanBeClosedWithBackButton() const override { return hasBack; }
    void OnFocus() override {
        BaseView::OnFocus();
        news += name + "+ ";
    }
    void OnFocusLost() override {
        BaseView::OnFocusLost();
        news += name + "- ";
    }

public:
    bool IsShown() { return Owner().IsActive(); }
};

/// Remembers how far it was scrolled.
class ListView final : public TestView, public virtual IReturnablePanel {
    COMPONENT()

    struct Status : ReturnablePanelStatus {
        int scrolled;
    };
    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override {
        auto status = std::make_unique<Status>();
        status->scrolled = scrolled;
        return status;
    }
    void SetPanelStatus(const ReturnablePanelStatus* status) override {
        scrolled = dynamic_cast<const Status&>(*status).scrolled;
    }

public:
    int scrolled = 0;
};

class HintsView final : public BaseView, public virtual ITutorialView {
    COMPONENT()
    ViewType GetViewType() const override { return ViewType::Banner; }
};

class Hider final : public Component, public IUIHider {
    COMPONENT()
};

class StickController final : public BaseUIController {
    COMPONENT()
    void OnOpen() override { news += "open "; }
    void OnClose() override { news += "close "; }
    void OnFocus() override { news += "focus "; }
    void OnFocusLost() override { news += "lost "; }
    void OnClosedByBackButton() override { news += "back "; }
};

class Stick final : public Zan::Common::Input::InputCaller, public IFocusHandler {
    COMPONENT()
    void OnFocus() override { news += "stick on "; }
    void OnFocusLost() override { news += "stick off "; }
    void ResetToDefaultState() override { news += "let go "; }
};

class StickScreen final : public BaseView {
    COMPONENT()
    Inject<IUIController> controller;
    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }
    void PostResolved() override {
        Owner().Add<Stick>();
        BaseView::PostResolved();
    }
};

class TestCarView final : public VehicleBaseView {
    COMPONENT()
    ViewType GetViewType() const override { return ViewType::Content; }
};

struct Panels : PanelFixture {
    Panels() { news.clear(); }

    template <class View = TestView>
    View& Make(const char* settings) {
        View& view = test.Start<View>(settings);
        view.Owner().SetActive(false);
        return view;
    }
    static std::string Take() { return std::exchange(news, {}); }
    bool Back(CanSwitchCanvas canSwitch = CanSwitchCanvas::No) { return panels.TryProcessBackButtonClick(canSwitch); }

    TestView& map = Make("{type: 'TestView', name: 'Map'}");
    TestView& toolbar = Make("{type: 'TestView', name: 'Toolbar', layer: 'Toolbar'}");
    TestView& question = Make("{type: 'TestView', name: 'Question', layer: 'PopUp'}");
    TestView& reward = Make("{type: 'TestView', name: 'Reward', layer: 'PopUp'}");
    TestView& note = Make("{type: 'TestView', name: 'Note', layer: 'PopUp', overlaps: false}");
    TestView& advert = Make("{type: 'TestView', name: 'Advert', layer: 'Banner'}");
    Hider& cutscene = test.scene.Create("Cutscene").Add<Hider>();
    Hider& film = test.scene.Create("Film").Add<Hider>();
};

}  // namespace

TEST_CASE_FIXTURE(Panels, "the focus goes to what lies uppermost") {
    map.Open();
    toolbar.Open();
    advert.Open();
    CHECK(Take() == "Map+ Toolbar+ ");
    note.Open();  // takes it from nobody
    CHECK(Take() == "Note+ ");
    question.Open();
    CHECK(Take() == "Note- Question+ ");
    reward.Open();
    CHECK(Take() == "Question- Reward+ ");
    CHECK(reward.Owner().SiblingIndex() > note.Owner().SiblingIndex());

    auto& market = Make("{type: 'TestView', name: 'Market'}");
    market.Open();  // below them all
    CHECK(Take() == "Map- Map- ");
    CHECK_FALSE(map.IsShown());
    CHECK(panels.GetCurrentOpenedContentView() == &market);

    reward.Close();
    CHECK(Take() == "Reward- Question+ ");
    note.Close();
    CHECK(Take() == "Note- ");
    question.Close();
    CHECK(Take() == "Question- Market+ Toolbar+ ");
    CHECK_FALSE(panels.IsHaveOpenedPopup());
    advert.Close();
    CHECK(Take() == "Advert- ");
}

TEST_CASE_FIXTURE(Panels, "while anyone hides the screens, they come and go unseen") {
    map.Open();
    question.Open();
    Take();
    panels.HideUI(cutscene);
    panels.HideUI(cutscene);
    panels.HideUI(film);
    CHECK(Take() == "Map- Question- Map- Question- Map- Question- ");
    CHECK_FALSE(map.IsShown());
    CHECK(Back());
    note.Open();
    question.Close();
    CHECK(Take() == "");
    CHECK_FALSE(note.IsShown());

    panels.UnhideUI(cutscene);
    panels.UnhideUI(film);
    CHECK_FALSE(map.IsShown());
    SUBCASE("until he has taken back his wishes") { panels.UnhideUI(cutscene); }
    SUBCASE("or goes with his scene") {
        cutscene.Owner().Destroy();
        test.Run(0.02f);
    }
    CHECK(map.IsShown());
    CHECK(note.IsShown());
    CHECK(Take() == "Note+ ");
}

TEST_CASE_FIXTURE(Panels, "the back button closes pop-ups, and then leads back to where the player came from") {
    auto& market = Make<ListView>("{type: 'ListView', name: 'Market'}");
    auto& details = Make<ListView>("{type: 'ListView', name: 'Details'}");
    market.Open();
    market.scrolled = 7;
    details.Open();
    market.scrolled = 0;
    map.Open();
    question.Open();
    note.Open();  // only tells something: what lies below closes first
    Take();
    CHECK(Back());
    CHECK(note.IsActive());
    CHECK_FALSE(question.IsActive());
    CHECK(Back());
    CHECK(panels.GetCurrentOpenedContentView() == &details);
    CHECK(details.IsActive());
    CHECK(Back());
    CHECK(panels.GetCurrentOpenedContentView() == &market);
    CHECK(market.scrolled == 7);
    CHECK_FALSE(Back());
    CHECK(neighbours.switches == 0);
    CHECK(Back(CanSwitchCanvas::Yes));
    CHECK(neighbours.switches == 1);

    details.Open();
    details.Close();
    CHECK(Back());  // though nothing is open
    details.Open();
    CHECK(Back());
    CHECK(panels.GetCurrentOpenedContentView() == &market);

    details.Open();
    panels.ResetViewCache();
    CHECK_FALSE(Back());
}

TEST_CASE_FIXTURE(Panels, "some things can't be left by the back button") {
    FakePlayerManager player;
    Contexts::Of(test.world).mocks.Add(player);
    auto& stubborn = Make("{type: 'TestView', name: 'Stubborn', layer: 'PopUp', hasBack: false}");
    auto& tutorial = test.Start<HintsView>();
    map.Open();
    stubborn.Open();
    CHECK_FALSE(Back(CanSwitchCanvas::Yes));  // others may have something to close
    CHECK(stubborn.IsActive());

    question.Open();
    tutorial.Open();
    CHECK(Back());
    CHECK(question.IsActive());
    tutorial.Close();
    player.isAlive = false;
    CHECK(Back());
    CHECK(question.IsActive());
    neighbours.isInMenu = true;  // where he would never be revived
    CHECK(Back());
    CHECK_FALSE(question.IsActive());

    stubborn.Close();
    player.isAlive = true;
    Make("{type: 'TestView', name: 'Choice', hasBack: false}").Open();
    CHECK_FALSE(Back());  // below a menu it holds nobody
    neighbours.isInMenu = false;
    CHECK(Back(CanSwitchCanvas::Yes));
    CHECK(neighbours.switches == 0);
}

TEST_CASE_FIXTURE(Panels, "the city is silent while pop-ups are open") {
    const auto loudness = [&] {
        test.Run(0.5f);
        return audio.GetMixer().VolumeOf("Effect");
    };
    const float before = loudness();
    question.Open();
    reward.Open();
    CHECK(loudness() < before);
    question.Close();
    CHECK(loudness() < before);
    panels.CloseAllPanels();
    CHECK_FALSE(reward.IsActive());
    CHECK(loudness() == before);
}

TEST_CASE_FIXTURE(Panels, "a view tells its controller and its parts what happens to it") {
    test.Start<IUIController>("{type: 'StickController'}");
    auto& screen = test.Start<StickScreen>();
    screen.Open();
    CHECK(Take() == "focus stick on open ");
    panels.ResetActiveInputCallers();
    CHECK(Take() == "let go ");
    screen.Close();
    CHECK(Take() == "close lost stick off let go ");
}

TEST_CASE_FIXTURE(Panels, "a vehicle that could not be left does not keep the player from leaving the next one") {
    auto& input = test.world.AddSystem<engine::Input>(test.world.GetTime());
    test.world.AddSystem<Widgets>(test.world.GetTime(), input, test.files);
    for (const char* part : {"Cross", "Shoot", "Shoot2", "Leave"}) test.scene.Create(part).Add<Image>();
    const auto isShown = [&](const char* part) { return test.scene.Find(part)->IsActive(); };
    auto& car = test.Start<TestCarView>(R"({crossHair: "Cross", mainShootButton: "Shoot", mainShootButtonIcon: "Shoot",
        secondShootButton: "Shoot2", secondButtonIcon: "Shoot2", interactButton: "Leave"})");
    car.Open();
    car.MainShootButtonToggle(false);
    car.CrossHairToggle(false);
    car.ToggleInteractButton(false);
    CHECK_FALSE(isShown("Leave"));
    car.Close();
    CHECK(isShown("Leave"));
    CHECK_FALSE(isShown("Shoot"));
    CHECK_FALSE(isShown("Cross"));
    CHECK(isShown("Shoot2"));
}
