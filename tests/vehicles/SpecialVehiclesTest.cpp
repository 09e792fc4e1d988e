#include <doctest/doctest.h>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "engine/objects/Search.h"
#include "player/manager/IPlayerManager.h"
#include "tests/player/Mission.h"
#include "vehicles/special/ISpecialVehicleManager.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleStatus.h"

using namespace Vontra;

TEST_CASE("a tank, a helicopter and a plane stand at the air base, and again once he comes back after their end") {
    struct Place {
        std::string what;
        Vec3 at;
    };
    const Place places[] = {{"tank", {62, 0, 340}}, {"helicopter", {205, 0, 346}}, {"plane", {214, 0, 380}}};
    Mission game;
    auto& special = game.Bean<ISpecialVehicleManager>();
    auto& player = game.Bean<IPlayerManager>();
    const auto find = [&](Vec3 at) -> const IVehiclePresenter* {
        for (Object* const root : AllRoots(game.world)) {
            const auto* const each = root->IsActiveInHierarchy() ? FindComponent<IVehiclePresenter>(*root) : nullptr;
            const bool isThere = each && Distance(each->GetPosition().Flat(), at) < 1;
            if (isThere && special.IsContainsID(each->ID())) return each;
        }
        return nullptr;
    };
    const auto visit = [&](Vec3 at) {
        player.TeleportPlayer(at + Vec3(-9, 0.3f, 0), {}, true);
        game.Run(5);
    };
    for (const auto& [what, at] : places) {
        CAPTURE(what);
        visit(at);
        REQUIRE(find(at));
        const int id = find(at)->ID();
        const VehiclePose before = *special.GetVehiclePositionAndRotation(id);
        special.AddVehicleControl(special.RemoveVehicleControl(id));
        const VehiclePose after = *special.GetVehiclePositionAndRotation(id);
        CHECK(Distance(after.position, before.position) < 0.01f);
        CHECK(Angle(after.rotation, before.rotation) < 0.1f);
        special.Hit(id, -1, 1e6f, DamageType::Simple, {}, Vec3::Up(), BodyPartType::Body);
        CHECK_FALSE(special.IsContainsID(id));
        CHECK(dynamic_cast<ICheckID&>(game.Bean<IDestroyedVehiclesManager>()).IsContainsID(id));
    }
    visit({-200, 0, -330});
    game.Run(2);  // until the wrecks are gone
    for (const auto& [what, at] : places) {
        CAPTURE(what);
        visit(at);
        CHECK(find(at));
    }
}
