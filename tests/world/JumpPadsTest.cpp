#include <doctest/doctest.h>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "tests/player/Playground.h"

using namespace Vontra;

TEST_CASE("each jump pad of the city throws whoever runs on to it where he wants to be") {
    PlayedGame city("GlobalGame");
    const struct {
        std::string name;
        Vec3 pad, landing;
    } throws[] = {
        {"on to the containers at the harbour", {-403.3f, 0.15f, -237}, {-401.5f, 5.3f, -214}},
        {"along the harbour", {-400, 0, -298}, {-371, 0, -305}},
        {"along the pier", {25, 0.17f, -440}, {25, 0.17f, -405}},
        {"along the beach", {150, 0, -405}, {180, 0, -402}},
        {"out of the Drain", {-224.5f, -5, 240}, {-237, 0.15f, 249}},
        {"from the yard to the roof", {-306, 0.15f, 257}, {-317, 10.8f, 268}},
        {"on to the deck of the casino", {345, 0.15f, 34}, {345, 6, 66}},
        {"down to the deck of the casino", {325.5f, 10.15f, 96}, {345, 6, 78}},
        {"through the desert", {-14, 0, 428}, {-43, 0, 421}},
        {"between the rocks", {-96, 0, 332}, {-67, 0, 324}},
        {"on to the containers at the dock", {-394.5f, 0.15f, 30}, {-394.5f, 5.3f, 9}},
    };
    for (const auto& [name, pad, landing] : throws) {
        for (const bool sprints : {false, true}) {
            INFO(name);
            CAPTURE(sprints);
            const Vec3 way = (landing - pad).Flat().Normalized();
            const Quat heading = Quat::Look(way);
            city.Player().TeleportPlayer(pad - way * 3 + Vec3(0, 0.1f, 0), heading, true);
            city.Bean<ICameraManager>().FocusOnTarget({.TargetDirection = way});
            city.Run(1);
            city.Press(InputType::VerticalMove);
            city.Press(InputType::Sprint, sprints ? 1 : 0);
            const auto isOnGround = [&] { return city.Bean<ICurrentActorProcessor>().GetCurrentActor()->IsOnGround(); };
            REQUIRE(city.RunUntil(3, [&] { return !isOnGround(); }));
            REQUIRE(city.RunUntil(8, isOnGround));
            const Vec3 place = city.Player().GetPlayerPosition();
            CAPTURE(place.x);
            CAPTURE(place.y);
            CAPTURE(place.z);
            city.Press(InputType::Sprint, 0);
            city.Press(InputType::VerticalMove, 0);
            CHECK(city.Does<IDefaultPlayerActor>());
            CHECK(Distance(place, landing) < 5);
        }
    }
}
