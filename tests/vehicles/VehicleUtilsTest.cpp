#include <doctest/doctest.h>

#include "engine/objects/Search.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/police/IPolicemanHolder.h"
#include "player/humanoid/ImpactTest.h"
#include "services/vfx/IVFXManager.h"
#include "tests/vehicles/TestDrive.h"
#include "vehicles/vehicle/VehicleUtils.h"
#include "world/district/CarForSpawn.h"

using namespace Vontra;

TEST_CASE("the police count their living officers in a car, and the car with them") {
    TestDrive drive("Vehicle/CarMedium/1");
    NPCInfo officer, gangster;
    officer.fraction = FractionType::Police;
    gangster.fraction = FractionType::Gangster;
    const auto count = [&](const NPCInfo& driver, const NPCInfo& passenger, bool driverIsDead) {
        drive.status.NpcStatus = {NPCStatus::Create(driver, 7), NPCStatus::Create(passenger, 8)};
        drive.status.NpcStatus[0]->IsDead = driverIsDead;
        std::vector<Policeman> found;
        VehicleUtils::FillPolicemansPositionsFromVehicle(found, *drive.presenter, drive.status);
        return found;
    };
    const std::vector<Policeman> patrol = count(officer, officer, false);
    REQUIRE(patrol.size() == 3);
    CHECK(patrol[0].Entity == PolicemanType::NpcInVehicle);
    CHECK(patrol[2].Entity == PolicemanType::Car);
    CHECK(count(officer, officer, true).size() == 2);
    CHECK(count(officer, gangster, true).empty());
}

TEST_CASE("a damaged car smokes, then burns; what it does already isn't started again") {
    struct Effects final : IVFXManager {
        std::string all;
        void EmitEffect(const VFXParameters&) override {}
        void PlayEffect(const VFXParameters& what) override { all += "+" + what.EffectType; }
        void StopEffect(const VFXParameters& what) override { all += "-" + what.EffectType; }
    } vfx;
    TestDrive drive("Vehicle/CarMedium/1");
    ParentedVFXParameters effect(VisualEffectType::None, &drive.body->Owner());
    const auto at = [&](float health) {
        vfx.all.clear();
        drive.status.CurrentHealth = health * static_cast<float>(drive.info->defaultHealth);
        VehicleUtils::ProcessDamageEffect(drive.status, effect, vfx, drive.presenter->GetDamageParticlePoint());
        return vfx.all;
    };
    CHECK(at(1).empty());
    CHECK(at(0.4f) == "+Damaged/Vehicle/LightSmoke");
    CHECK(at(0.39f).empty());
    CHECK(at(0.05f) == "-Damaged/Vehicle/LightSmoke+Damaged/Vehicle/FireAndSmoke");
    CHECK(at(1) == "-Damaged/Vehicle/FireAndSmoke");
}

TEST_CASE("one or two people sit in a new car, not the same twice if there are others") {
    Random random;
    CarForSpawn car;
    car.NPCName = {"a", "b"};
    int pairs = 0;
    for (int i = 0; i < 100; ++i) {
        const std::vector<std::string> names = VehicleUtils::RandomNpcNamesFromVehicleSpawn(car, random);
        REQUIRE((names.size() == 1 || names.size() == 2));
        if (names.size() == 2) CHECK(names[0] != names[1]);
        pairs += names.size() == 2;
    }
    CHECK(pairs > 30);
    CHECK(pairs < 70);
}

TEST_CASE("a car knocks down whom it drives into, and not who walks into it") {
    TestDrive drive("Vehicle/CarMedium/1");
    auto& hull = *FindComponentBelow<Collider>(drive.presenter->GetRootGameObject());
    Collision bump{hull, hull, drive.body, {{{}, Vec3::Forward()}}, Vec3::Forward() * 3};
    const auto isKnockedDown = [&] {
        return IsEnoughForceForRagdoll(bump, Vec3::Right(),
                                       {.BigMassForceMultipler = 4, .MinVelocityMagForBigMassMultipler = 0.2f})
            .knocksDown;
    };
    drive.body->SetVelocity({});
    CHECK_FALSE(isKnockedDown());
    drive.body->SetVelocity(Vec3::Forward() * 3);
    CHECK(isKnockedDown());
}

TEST_CASE("a cone takes next to nothing from a motorcycle, however solid it stood, and a wall all") {
    TestDrive drive("Vehicle/Moto/Small_1");
    auto& hull = *FindComponentBelow<Collider>(drive.presenter->GetRootGameObject());
    Object& cone = drive.test.world.GetTemplates().Get("Prop/Cone").Copy(drive.test.scene, {0, 0, 9}, {});
    auto& wall = drive.test.scene.Create("Wall").Add<BoxCollider>();
    const auto lost = [&](Collider& other) {
        return VehicleUtils::SpeedLostToProp({hull, other, nullptr, {}, Vec3::Forward() * 15, {}}, 200);
    };
    CHECK(lost(*FindComponentBelow<Collider>(cone)) < 1);
    CHECK(lost(wall) > 15);
}
