#include <doctest/doctest.h>

#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "core/container/SceneContext.h"
#include "engine/objects/FindShown.h"
#include "engine/physics/Body.h"
#include "engine/render/camera/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "npc/INPCManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/storage/IStorageManager.h"
#include "services/tutorial/ITutorialOverlay.h"
#include "tests/Game.h"
#include "ui/hud/EnteringDistrictInfo.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/hud/IDefaultUIController.h"
#include "ui/hud/OfferToPlayer.h"
#include "ui/menu/IMenuToolbarView.h"
#include "world/targetmark/ITargetMarkManager.h"
#include "world/targetmark/ScreenBand.h"
#include "world/targetmark/TargetMarkObject.h"

using namespace Vontra;
using doctest::Approx;

namespace {

struct City : Game {
    City() {
        Get<IGameModeManager>().RunGameMode("GlobalGame");
        Get<ICanvasManager>().OpenSceneView();
        Run(1.5f);
    }
};

struct Hud : City {
    template <class T>
    T& Of() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    Object* Shown(const std::string& name) { return FindShown(world, name); }
    std::string TextOf(const std::string& name) {
        Object* const object = Shown(name);
        return object ? FindComponent<Text>(*object)->GetText() : "hidden";
    }

    ICommonGameUIController& controller = Of<ICommonGameUIController>();
};

/// Flies past, and marks itself in each step.
class Marked final : public Component {
    COMPONENT()

    void OnStep() override {
        SceneContext::Instance(GetWorld()).GetBean<ITargetMarkManager>().SetTarget("EnemyTarget", 1, Pose().Position());
    }
};

}  // namespace

TEST_CASE_FIXTURE(Hud, "numbers count up to what they have become, one after the other") {
    controller.ShowNumericalValues(1250, 250, MessageType::Money, "icons/cash", 0);
    controller.ShowNumericalValues(1300, 50, MessageType::Money, "icons/cash", 2000);
    Run(0.1f);
    const int early = std::stoi(TextOf("NumberIndicator/Value"));
    CHECK(early > 1000);
    CHECK(early < 1250);
    Run(1);
    CHECK(TextOf("NumberIndicator/Value") == "1300 / 2000");
    Run(1.5f);
    CHECK(!Shown("NumberIndicator"));
}

TEST_CASE_FIXTURE(
    Hud, "a hit marks the crosshair for a moment: after 0.2 s little is left of the mark, and it begins anew") {
    auto& street = Of<IDefaultUIController>();
    const auto alpha = [this] {
        Object* const mark = Shown("HitMark");
        return mark ? FindComponent<CanvasGroup>(*mark)->Alpha() : 0;
    };
    for (int hit = 0; hit < 2; ++hit) {
        street.ActivateHitMark(false);
        CHECK(alpha() == 1);
        Run(0.2f);
        CHECK(alpha() < 0.2f);
    }
    Run(0.4f);
    CHECK(!Shown("HitMark"));
}

TEST_CASE_FIXTURE(Hud, "lines that he is told don't cover each other, even if something has hidden the first one") {
    controller.CreateInGameMessage("first", MessageType::Money, "");
    controller.CreateInGameMessage("second", MessageType::Money, "");
    Run(0.3f);
    Object& lines = *Shown("Messages");
    lines.SetActive(false);
    Run(2);
    lines.SetActive(true);
    Run(0.1f);
    CHECK(lines.Children().size() == 1);
    Run(0.8f);
    CHECK(lines.Children().size() == 2);
}

TEST_CASE_FIXTURE(Hud, "an offer takes the place of another one, and goes by itself") {
    std::string taken;
    const auto offer = [&](const char* name, float time) {
        return OfferToPlayer{.Action = [&taken, name] { taken += name; }, .Name = name, .OfferTime = time};
    };
    CHECK(controller.DoOfferToPlayer(offer("race", 0)));
    CHECK_FALSE(controller.DoOfferToPlayer(offer("brawl", 0)));
    CHECK(TextOf("Offer/OfferName") == "brawl");
    controller.AcceptOffer();
    CHECK(taken == "brawl");
    CHECK(!Shown("Offer"));
    controller.DoOfferToPlayer(offer("race", 1));
    Run(1.2f);
    CHECK(!Shown("Offer"));
    controller.AcceptOffer();
    CHECK(taken == "brawl");
    Of<ICommonGameView>().OpenPhonePanel("", "Olga");
    controller.DoOfferToPlayer(offer("race", 0));
    CHECK(Shown("Offer"));
    CHECK(!Shown("PhonePanel"));  // the same keys answer both
}

TEST_CASE_FIXTURE(Hud, "marks show the nearest things, and go when nobody asks for them any more") {
    auto& marks = Of<ITargetMarkManager>();
    const auto& camera = Of<ICameraManager>();
    const auto set = [&](float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) {
            for (int i = 0; i < 6; ++i) {
                const float ahead = 12 + 10 * static_cast<float>(i);
                marks.SetTarget("EnemyTarget", 1000 + i,
                                camera.GetGameCameraPosition() + camera.GetGameCameraForward() * ahead);
            }
            Run(0.02f);
        }
    };
    set(0.1f);
    int shown = 0;
    for (int i = 0; i < 6; ++i) shown += marks.GetMarkObjectByID(1000 + i) != nullptr;
    CHECK(shown == 6);
    CHECK(marks.IsIDMarked(1000) == "EnemyTarget");
    Run(0.4f);
    CHECK(marks.IsIDMarked(1000));
    Run(0.2f);
    CHECK_FALSE(marks.IsIDMarked(1000));
}

TEST_CASE_FIXTURE(Hud, "of marks that lie on each other only the nearest is read") {
    auto& marks = Of<ITargetMarkManager>();
    const auto& camera = Of<ICameraManager>();
    const Vec3 forward = camera.GetGameCameraForward(), aside = Cross(Vec3::Up(), forward).Normalized();
    const auto shows = [&](int id, Vec3 direction) {
        for (int i = 0; i < 3; ++i) {
            for (const int distance : {30, 40}) {
                const Vec3 place = camera.GetGameCameraPosition() + direction * static_cast<float>(distance);
                marks.SetTarget("EnemyTarget", distance, place);
            }
            Run(0.02f);
        }
        const Object& mark = marks.GetMarkObjectByID(id)->Owner();
        return mark.IsActive() ? mark.Find("Distance")->IsActive() ? "sign and distance" : "sign" : "nothing";
    };
    CHECK(shows(30, forward) == std::string("sign and distance"));
    CHECK(shows(40, forward) == std::string("sign"));
    CHECK(shows(30, aside) == std::string("sign and distance"));
    CHECK(shows(40, aside) == std::string("nothing"));
}

TEST_CASE_FIXTURE(Hud, "at the right edge the way's mark keeps off the buttons and their keys") {
    auto& overlay = Get<ITutorialOverlay>();
    const auto place = [&](const char* name) {
        const Object* const object = Shown(name);
        REQUIRE(object);
        return FindComponent<RectTransform>(*object)->WorldCorners();
    };
    const auto covers = [&](const char* mark, const char* button) {
        constexpr float Key = 10;  // canvas units, beyond its button
        const auto above = place(mark), below = place(button);
        return above[0].x < below[2].x && above[2].x > below[0].x && above[0].y < below[2].y + Key &&
               above[2].y > below[0].y - Key;
    };
    overlay.Open();
    overlay.ToggleGameTutorialStageSkipButton(true);
    const Vec2 screen = FindComponent<RectTransform>(*Shown("GameBar"))->GetCanvas()->PixelSize();
    for (float share = 0; share <= 1; share += 0.02f) {
        controller.SetMarkPosition({screen.x - 45, screen.y * share, 0}, 1200);
        for (const char* button : {"Shop", "GameTutorialStageSkipButton", "Weapon"}) {
            CAPTURE(button);
            CAPTURE(share);
            CHECK_FALSE(covers("DefaultMark", button));
            CHECK_FALSE(covers("DefaultDistance", button));
        }
    }
}

TEST_CASE_FIXTURE(Hud, "a mark doesn't tremble on what moves, whenever a picture is taken") {
    const auto& camera = Of<ICameraManager>();
    const Vec3 forward = camera.GetGameCameraForward(), aside = Cross(Vec3::Up(), forward).Normalized();
    Object& flier = world.GetScenes().Permanent().Create("Flier");
    flier.Pose().SetPosition(camera.GetGameCameraPosition() + forward * 10 - aside * 3);
    auto& body = flier.Add<Body>();
    body.SetGravity(false);
    body.SetVelocity(aside * 8);
    flier.Add<Marked>();
    Run(0.1f);
    for (int i = 0; i < 20; ++i) {
        world.RunFrame(0.0071f);
        const Object* const mark = Shown("EnemyMark(Clone)");
        REQUIRE(mark);
        const Vec3 place = engine::Camera::Main(world)->GetSeenView().WorldToScreen(flier.Pose().Seen().origin);
        const Canvas& canvas = *FindComponent<RectTransform>(*mark)->GetCanvas();
        CHECK(Distance(mark->Pose().Position(), canvas.ScreenToWorld({place.x, place.y})) < 1);
    }
}

TEST_CASE_FIXTURE(Hud, "who is struck down by a policeman reads that he is arrested") {
    const int officer = Of<INPCManager>().SpawnSmartNPC("NPC/Police/Weak_1", {0, 0, 8}, {}, 0);
    Run(0.1f);
    auto& player = Of<IPlayerManager>();
    for (int i = 0; i < 2; ++i) {  // the first time he is saved by his first-aid kit
        player.Hit(player.GetPlayerID(), officer, player.GetPlayerMaxHP() * 10, DamageType::Simple, {}, {}, {});
        Run(0.5f);
    }
    CHECK(TextOf("YouDied/Band/Text") == "ARRESTED");
}

TEST_CASE_FIXTURE(Hud, "a tip points at what he needs once, until he dies; others wait on") {
    auto& player = Of<IPlayerManager>();
    CHECK(!Shown("Tips/Tip/Element"));
    player.Hit(player.GetPlayerID(), -1, player.GetPlayerHP() * 0.6f, DamageType::Simple, {}, {}, {});
    Run(0.1f);
    CHECK(Shown("Tips/Tip/Element"));
    player.CallDie();
    Run(0.1f);
    CHECK(!Shown("GameBar"));
    CHECK(TextOf("YouDied/Band/Text") == "LIGHTS OUT");
    player.Resurrect();
    Run(0.5f);
    CHECK(Shown("GameBar"));
    CHECK(!Shown("YouDied"));
    player.Hit(player.GetPlayerID(), -1, player.GetPlayerHP() * 0.6f, DamageType::Simple, {}, {}, {});
    Run(0.1f);
    CHECK(!Shown("Tips/Tip/Element"));
}

TEST_CASE_FIXTURE(Hud, "where he learns is told once there is something to learn") {
    Get<IStorageManager>().GiveReward({Currencies::SkillPoints, 1});
    Run(0.5f);
    CHECK(!Shown("Tips/Tip/Element"));
    Get<IBuildingManager>().SetBuildingLevel("Mechanic/StartPlayerHome", 1);
    Run(0.5f);
    CHECK(Shown("Tips/Tip/Element"));
}

TEST_CASE_FIXTURE(Hud, "what goes on lies below each other, and the notices make room for the district") {
    Get<IGameNotificationsManager>().RegisterGameNotification({"", "BUY", EventContextType::Global, 200});
    Run(0.1f);
    CHECK(Shown("GameBar/Notifications/Panels"));
    controller.SetQuestZoneTimer(75.4f);
    controller.SetBossHealthSlider(true, 5, 20);
    EnteringDistrictInfo district{.DistrictName = "The Hill"};
    district.AreaState = Zan::Mission::Area::AreaState::LightGreen;
    district.Connected = true;
    district.TimeLeftInSeconds = 3725;
    controller.OpenEnteringDistrictPanel(district, 2);
    Run(1.1f);
    ScreenProbe screen(world);
    CHECK(TextOf("QuestZoneWarning") == "75");
    CHECK(TextOf("EnteringDistrict/Timer") == "01:02:03");
    CHECK(screen.Pixels("Top/BossHealth").y < screen.Pixels("Top/EnteringDistrict").y);
    CHECK(screen.Pixels("QuestZoneWarning").y < screen.Pixels("Top/BossHealth").y);
    CHECK(!Shown("GameBar/Notifications/Panels"));
    Run(1.1f);
    CHECK(!Shown("EnteringDistrict"));
    CHECK(Shown("GameBar/Notifications/Panels"));
    controller.SetQuestZoneTimer(ICommonGameUIController::NoQuestZoneTimer);
    Run(0.1f);
    CHECK(!Shown("QuestZoneWarning"));
}

TEST_CASE_FIXTURE(Hud, "who drags the weapon aside takes the next one, and a tap opens the wheel") {
    auto& hand = Of<IInventoryManager>();
    Get<Zan::Global::Storage::IStorageManager>().GiveReward({"Weapon/Pistol/Pistol1", 30});
    Get<Zan::Global::Storage::IStorageManager>().GiveReward({"Weapon/Rifle/Rifle1", 30});
    Run(0.2f);
    const int first = hand.GetCurrentWeaponIndex(), count = static_cast<int>(hand.GetAllEquippedWeaponsStuffs().size());
    ScreenProbe screen(world);
    const Vec2 place = screen.Pixels("Weapon/Scroller").Center();
    const auto drag = [&](float way) {
        screen.Press(0, place);
        for (float at = 0; at <= 1; at += 0.25f) {
            screen.Move(0, place + Vec2(way * at, 0));
            Run(0.05f);
        }
        screen.Release(0, place + Vec2(way, 0));
        Run(0.5f);
    };
    drag(-90);
    CHECK(hand.GetCurrentWeaponIndex() == (first + 1) % count);
    CHECK(!Shown("WeaponSelector"));
    CHECK(!Shown("Scroller/Strip"));
    drag(90);
    CHECK(hand.GetCurrentWeaponIndex() == first);
    drag(0);
    CHECK(Shown("WeaponSelector"));
}

TEST_CASE_FIXTURE(Hud, "rewards fly to the menu's counters one after the other") {
    Get<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    Run(0.1f);
    auto& toolbar = Get<IMenuToolbarView>();
    const auto flying = [&] {
        int count = 0;
        for (const Object* const each : toolbar.GetGameObject().Children()) {
            count += each->Name().starts_with("FlyingReward") && each->IsActive();
        }
        return count;
    };
    for (int i = 0; i < 3; ++i) toolbar.RewardVisualize("icons/cash", nullptr, RewardType::Money, false, nullptr);
    Run(0.8f);
    CHECK(flying() == 2);
    Run(0.6f);
    CHECK(flying() == 0);
    toolbar.RewardVisualize("icons/gem", nullptr, RewardType::Gems, false, nullptr);
    Get<ICanvasManager>().OpenSceneView();
    CHECK(flying() == 0);
}

TEST_CASE("marks of what isn't seen stand at the screen's edges, on its side") {
    for (const Vec2 size : {Vec2(1280, 720), Vec2(2560, 1080), Vec2(960, 960)}) {
        View view{.width = size.x, .height = size.y};
        const auto at = [&](Vec3 place) { return Zan::Mission::TargetMark::MarkerPosition(view, place); };
        CHECK(at({0, 0, 10}) == Vec3(size.x / 2, size.y / 2, 10));
        CHECK(at({100, 0, 10}).x == Approx(size.x - 45));
        CHECK(at({-100, 0, 10}).x == Approx(45));
        CHECK(at({0, 100, 10}).y == Approx(size.y - 45));
        const Vec3 behind = at({2, 1, -10});  // to the right, so that he turns that way
        CHECK(behind.x > size.x / 2);
        CHECK(behind.y == Approx(45));
    }
}
