#include <doctest/doctest.h>

#include "combat/camera/ICameraManager.h"
#include "combat/camera/IGameCamera.h"
#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/camera/behaviour/ICameraBehaviour.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "movement/swimming/ISwimmingPlayerActor.h"
#include "npc/QuestSpawns.h"
#include "npc/boss/IBossManager.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/presenters/IPlayerPresenter.h"
#include "quests/dialog/CompleteDialog.h"
#include "quests/dialog/IDialogUIController.h"
#include "quests/dialog/IDialogView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "tests/player/Playground.h"
#include "tests/traffic/ParkCar.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/hud/IDefaultView.h"

using namespace Vontra;

namespace {

struct Talk : Playground {
    CompleteDialog dialog{{{"PlayerName", "HomeLine/Begin1 1.1"}, {"Dolly", "HomeLine/Begin1 1.1"}}};
    IDialogView& view = Bean<IDialogView>();
    ITimeScaleManager& pause = Get<ITimeScaleManager>();
    int ended = 0;

    void Begin() {
        view.OpenWithDialog(dialog, [this] { ++ended; });
    }
    std::string Camera() { return Bean<ICameraManager>().GetCurrentMode()->GetName(); }
    void CheckOver() {
        CHECK(ended == 1);
        CHECK_FALSE(pause.IsPause());
        CHECK_FALSE(view.IsActive());
        CHECK(Bean<ICommonGameView>().IsActive());
        CHECK(Bean<IDefaultView>().IsActive());
        CHECK(Camera() == CameraBehaviourNames::ThirdPersonCameraName);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Talk, "a talk stops the city until its last line, or until another screen takes its place") {
    Begin();
    CHECK(pause.IsPause());
    CHECK(Camera() == CameraBehaviourNames::DialogCameraName);
    Bean<IDialogUIController>().OnContinueClick();
    CHECK(Camera() == CameraBehaviourNames::ThirdPersonCameraName);  // it isn't his face that speaks now
    CHECK(ended == 0);
    SUBCASE("read to the end") { Bean<IDialogUIController>().OnContinueClick(); }
    SUBCASE("skipped") { Bean<IDialogUIController>().OnExitClick(); }
    SUBCASE("replaced") { Bean<IDefaultView>().Open(); }
    SUBCASE("left for a menu, and back") {
        Get<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
        Get<ICanvasManager>().OpenLastView();
    }
    CheckOver();
}

TEST_CASE_FIXTURE(Talk, "a giant who talks is seen from the front, also when he lies there beaten") {
    const Vec3 player = Player().GetPlayerPosition();
    const int id = Bean<IBossManager>().SpawnBoss("Boss/Beach", player + Vec3(0, 0, 12), {}, {});
    Run(0.1f);
    SUBCASE("he stands") {}
    SUBCASE("he lies") {
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(id, Player().GetPlayerID(), 1e6f, DamageType::Bullet,
                                                                   {}, {}, BodyPartType::Body);
        Run(2.5f);
    }
    Begin();
    Bean<IDialogUIController>().OnContinueClick();
    Run(0.1f);
    const BossFace face = *Bean<IBossManager>().GetNearestFace(player);
    const Vec3 camera = Bean<IGameCamera>().GetGameCameraPosition(), way = camera - face.place;
    CHECK(way.Length() < 4);
    CHECK(Dot(way.Normalized(), face.front) > 0.8f);
    const Vec3 seen = Bean<IGameCamera>().WorldToViewportPoint(face.place);
    CHECK(std::fabs(seen.x - 0.5f) < 0.2f);
    CHECK(std::fabs(seen.y - 0.5f) < 0.2f);
}

TEST_CASE_FIXTURE(Talk, "he shows his face when he talks, whatever he does") {
    SUBCASE("he stands") { Run(0.1f); }
    SUBCASE("he swims") {
        Put({-50, -1, 5});
        Run(2);
        REQUIRE(Does<ISwimmingPlayerActor>());
    }
    SUBCASE("he drives") {
        const int car = ParkCar(world, "Vehicle/CarReserved/Lorry_1", Player().GetPlayerPosition() + Vec3(3, 0, 0), 0);
        Run(0.1f);
        Bean<IDefaultPlayerActor>().ForceSitInCar(car);
        Run(1);
        REQUIRE(Player().IsPlayerCarDrive());
    }
    const Vec3 before = Bean<IGameCamera>().GetGameCameraPosition();
    Begin();
    Run(0.1f);
    CHECK(Camera() == CameraBehaviourNames::DialogCameraName);
    const auto& head = Player().GetCurrentPlayerPresenter().GetBodyPart(HumanBone::Head)->Pose();
    const Vec3 camera = Bean<IGameCamera>().GetGameCameraPosition();
    CHECK(Distance(camera, head.Position()) < 4);
    CHECK(Dot((camera - head.Position()).Normalized(), head.Forward()) > 0.7f);
    const Vec3 seen = Bean<IGameCamera>().WorldToViewportPoint(head.Position());
    CHECK(std::fabs(seen.x - 0.5f) < 0.2f);
    CHECK(std::fabs(seen.y - 0.5f) < 0.2f);
    Bean<IDialogUIController>().OnExitClick();
    Run(1);
    CHECK(Distance(Bean<IGameCamera>().GetGameCameraPosition(), before) < 0.5f);
}

TEST_CASE_FIXTURE(Talk, "he turns to whoever stands near and talks to him, and others phone") {
    const Vec3 here = Player().GetPlayerPosition();
    const Quat heading = Bean<ICurrentActorProcessor>().GetPlayerRotation();
    const auto looks = [&] { return Bean<ICurrentActorProcessor>().GetPlayerRotation() * Vec3::Forward(); };
    const auto phones = [&](float distance) {
        const Spot there{here + Vec3(distance, 0, 0), {}};
        dialog = {{{"Dolly", "HomeLine/Begin1 1.1", SpeakerType::StaticPoint, there}}};
        Begin();
        const bool isPhone = ScreenProbe(world).IsShown("PhoneImage");
        CHECK(isPhone == (looks().x < 0.99f));
        Bean<IDialogUIController>().OnExitClick();
        CHECK(Dot(looks(), heading * Vec3::Forward()) > 0.99f);
        return isPhone;
    };
    CHECK_FALSE(phones(9));
    CHECK(phones(11));
}

TEST_CASE_FIXTURE(Talk, "what follows a talk may be the next one") {
    view.OpenWithDialog(dialog, [this] { Begin(); });
    Bean<IDialogUIController>().OnExitClick();
    CHECK(view.IsActive());
    CHECK(pause.IsPause());
    Bean<IDialogUIController>().OnExitClick();
    CheckOver();
}
