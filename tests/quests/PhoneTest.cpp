#include "quests/phone/IPlayerPhoneManager.h"
#include "quests/phone/IncomingCall.h"
#include "tests/ManagerTest.h"
#include "tests/npc/FakePoliceManager.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/quests/FakeQuestManager.h"
#include "tests/services/FakeSoundManager.h"
#include "tests/services/panelmanager/FakeView.h"
#include "ui/hud/ICommonGameView.h"

using namespace Vontra;

namespace {

struct Hud final : FakeView<ICommonGameView> {
    std::string caller;
    bool isOffered = false;
    bool IsOfferOpened() const override { return isOffered; }
    void RewardVisualize(const std::string&, Object&, bool) override {}
    void OpenPhonePanel(const std::string&, const std::string& name) override { caller = name; }
    void ClosePhonePanel() override { caller.clear(); }
    bool IsPhonePanelOpened() const override { return !caller.empty(); }
};

struct Sounds final : Tracked, FakeSoundManager {
    int rings = 0;
    int Play(const std::string&, Vec3, const Object*, float) override { return ++rings; }
};

struct Police final : FakePoliceManager {
    int stars = 0;
    int CurrentCriminalStars() const override { return stars; }
};

struct Phone {
    FakePlayerManager player;
    FakeQuestManager quests;
    Police police;
    Hud hud;
    Sounds sounds;
    TestContext test{player, quests, police, hud, sounds};
    IPlayerPhoneManager& manager = test.Start<IPlayerPhoneManager>();
    std::string heard;

    void Call(float distance = 100) {
        manager.CallToPlayer({.ConfirmAction = [this] { heard += "answered "; },
                              .CancelAction = [this] { heard += "missed "; },
                              .Message = "Olga",
                              .CallerPosition = {distance, 0, 0}});
    }
};

}  // namespace

TEST_CASE_FIXTURE(Phone, "a call rings every few seconds, is missed after a while, and the next one has to wait") {
    Call();
    CHECK(hud.caller.empty());  // he has just come
    test.Run(31);
    Call(79);
    CHECK(hud.caller.empty());  // she is next door
    hud.isOffered = true;
    Call();
    CHECK(hud.caller.empty());  // he reads something that the same keys answer
    hud.isOffered = false;
    police.stars = 1;
    Call();
    CHECK(hud.caller.empty());  // the police are after him
    police.stars = 0;
    Call();
    CHECK(hud.caller == "Olga");
    CHECK_FALSE(manager.CanCall({200, 0, 0}));
    hud.isOffered = true;
    hud.ClosePhonePanel();
    test.Run(30);
    CHECK(hud.caller.empty());
    hud.isOffered = false;
    test.Run(1);
    CHECK(hud.caller == "Olga");
    test.Run(20);
    CHECK(hud.caller.empty());
    CHECK(sounds.rings == 6);
    CHECK(heard == "missed ");

    test.Run(100);
    Call();
    CHECK(hud.caller.empty());
    test.Run(21);
    Call();
    manager.AnswerCall();
    manager.AnswerCall();
    CHECK(heard == "missed answered ");
}

TEST_CASE_FIXTURE(Phone, "nobody calls who is dead, on a quest or has just come from either") {
    test.Run(31);
    Call();
    SUBCASE("on a quest") { quests.quest = reinterpret_cast<const Quest*>(&quests); }
    SUBCASE("dead") { player.isAlive = false; }
    test.Run(0.1f);
    CHECK(hud.caller.empty());
    CHECK(heard == "missed ");
    test.Run(121);
    CHECK_FALSE(manager.CanCall({200, 0, 0}));
    quests.quest = nullptr;
    player.isAlive = true;
    test.Run(5);
    CHECK_FALSE(manager.CanCall({200, 0, 0}));
    test.Run(10);
    CHECK(manager.CanCall({200, 0, 0}));
}
