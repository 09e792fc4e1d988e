#include <doctest/doctest.h>

#include "core/container/SceneContext.h"
#include "core/pool/IPoolManager.h"
#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"
#include "engine/render/Graphics.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/Game.h"
#include "tests/TestContext.h"
#include "tests/services/vfx/ShowEffect.h"

using namespace Vontra;

namespace {

struct Fixture {
    explicit Fixture(
        const std::string& settings = "{effects: ['Effect/PopEffect', 'Effect/GlowEffect', 'Effect/BeaconEffect']}")
        : vfx(test.Start<IVFXManager>(settings.c_str())) {}

    TestContext test;
    const Stage& stage = test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), nullptr).GetStage();
    IPoolManager& pools = test.Start<IPoolManager>();
    IVFXManager& vfx;

    /// Where something can be seen.
    std::vector<Vec3> Seen() const {
        std::vector<Vec3> places;
        for (const PartCloud* cloud : stage.clouds) {
            for (const PartData& part : cloud->parts)
                places.push_back({part.rows[0][3], part.rows[1][3], part.rows[2][3]});
            for (const LooseLight& light : cloud->lights) places.push_back(light.at);
        }
        return places;
    }
    /// Effects that are not in their pools.
    size_t InUse() const {
        size_t count = 0;
        for (const Object* root : test.scene.Roots()) count += ComponentsBelow<BaseVFX>(*root).size();
        return count;
    }
    Object& CreateAt(float x) {
        Object& object = test.scene.Create("Car");
        object.Pose().SetPosition({x, 0, 0});
        return object;
    }
};

struct GameEffects : Fixture {
    GameEffects() : Fixture(Files(GAME_DATA).Read("templates/Mission/Effects.json5").Find("VFXManager")->Write()) {}
};

}  // namespace

TEST_CASE_FIXTURE(GameEffects, "each effect that code names can be seen, and ends") {
    std::vector<const BaseVFX*> effects;
    for (const std::string& name : test.files.List("templates/Effect")) {
        effects.push_back(test.world.GetTemplates().Get("Effect/" + name).Find<BaseVFX>());
    }
    for (const std::string& type : VisualEffectType::keyTable.Keys()) {
        if (type == VisualEffectType::None) continue;
        CAPTURE(type);
        const auto effect =
            std::find_if(effects.begin(), effects.end(), [&](auto* each) { return each->effectType == type; });
        REQUIRE(effect != effects.end());
        Object& owner = CreateAt(0);
        ShowEffect(vfx, **effect, owner);
        bool wasSeen = false;
        for (int i = 0; i < 10; ++i) {
            test.Run(0.02f);
            wasSeen |= !Seen().empty();
        }
        CHECK(wasSeen);
        vfx.StopEffect(ParentedVFXParameters(type, &owner));
        vfx.StopEffect(SimplePointVFXParameters(type));
        vfx.StopEffect(SimpleDirectedVFXParameters(type));
        test.Run(Max((*effect)->lifeTime, 0) + 4.5f);
        CHECK(Seen().empty());
        if ((*effect)->oneshot) CHECK(FindComponentBelow<BaseVFX>(owner) == nullptr);
        owner.Destroy();
    }
}

TEST_CASE_FIXTURE(Fixture, "each car burns by itself, wherever it goes, and takes its fire along when it goes away") {
    Object &first = CreateAt(10), &second = CreateAt(20);
    const ParentedVFXParameters onFirst("Test/Glow", &first), onSecond("Test/Glow", &second);
    vfx.PlayEffect(onFirst);
    vfx.PlayEffect(onSecond);
    vfx.EmitEffect(onFirst);
    first.Pose().SetPosition({30, 0, 0});
    test.Run(0.02f);
    CHECK(FindComponentBelow<BaseVFX>(first));
    CHECK(FindComponentBelow<BaseVFX>(second));
    for (const Vec3 place : Seen()) CHECK((place.x == 30 || place.x == 20));

    vfx.StopEffect(onSecond);
    test.Run(0.3f);
    CHECK(FindComponentBelow<BaseVFX>(first));
    CHECK_FALSE(FindComponentBelow<BaseVFX>(second));
    for (int i = 0; i < 120; ++i) {  // more than there may be at a time
        Object& car = CreateAt(0);
        vfx.PlayEffect(ParentedVFXParameters("Test/Glow", &car));
        car.Destroy();
        test.Run(0.02f);
    }
    CHECK(InUse() == 1);
}

TEST_CASE_FIXTURE(Fixture, "some effects are there many times, others only once") {
    SimplePointVFXParameters pop("Test/Pop");
    for (int i = 0; i < 3; ++i) {
        pop.Set({static_cast<float>(i), 0, 0});
        vfx.EmitEffect(pop);
        test.Run(0.5f);
    }
    vfx.StopEffect(pop);
    test.Run(0.4f);
    CHECK(InUse() == 3);
    test.Run(0.2f);
    CHECK(InUse() == 2);
    test.Run(1);
    CHECK(InUse() == 0);
    for (int i = 0; i < 120; ++i) vfx.EmitEffect(pop);
    CHECK(InUse() == 100);  // the oldest gave way
    test.Run(2.1f);

    Object &first = CreateAt(10), &second = CreateAt(20);
    vfx.PlayEffect(ParentedVFXParameters("Test/Beacon", &first));
    vfx.PlayEffect(ParentedVFXParameters("Test/Beacon", &second));
    CHECK(InUse() == 1);
    CHECK(FindComponentBelow<BaseVFX>(second));
}

TEST_CASE_FIXTURE(Fixture, "unknown effects are skipped, and wrong parameters are refused") {
    for (const char* type : {"None", "", "Test/Nothing"}) {
        const VFXParameters nothing(type);
        vfx.EmitEffect(nothing);
        vfx.PlayEffect(nothing);
        vfx.StopEffect(nothing);
    }
    CHECK(InUse() == 0);
    CHECK_THROWS_WITH(vfx.PlayEffect(SimpleDirectedVFXParameters("Test/Pop")),
                      "Wrong parameters for VFX: Vontra.Zan.Global.VFX.SimplePointEffect");
}

TEST_CASE_FIXTURE(GameEffects, "a bullet's trace ends where the bullet hits, and an explosion is as large as it is") {
    ShotTracerVFXParameters shot(VisualEffectType::LightBulletTracer);
    shot.Set({}, Vec3::Forward(), 40);
    vfx.EmitEffect(shot);
    float farthest = 0;
    for (int i = 0; i < 50; ++i) {
        test.Run(0.02f);
        for (const Vec3 place : Seen()) farthest = Max(farthest, place.z);
    }
    CHECK(farthest > 30);
    CHECK(farthest <= 40);

    const auto sizeOf = [&](float radius) {
        SizedExplosionParametrs explosion(VisualEffectType::ExplosionImpulse);
        explosion.Set({}, radius);
        vfx.EmitEffect(explosion);
        float size = 0;
        for (int i = 0; i < 100; ++i) {
            test.Run(0.02f);
            for (const Vec3 place : Seen()) size = Max(size, place.Length());
        }
        return size;
    };
    CHECK(sizeOf(10) == doctest::Approx(2 * sizeOf(5)).epsilon(0.15));
}

TEST_CASE_FIXTURE(GameEffects, "an effect in the menu is where its screen says, and as large as the screen") {
    struct MenuCamera final : IUICameraManager {
        Vec3 ViewportToWorldPoint(Vec3 position) const override { return position * 10; }
        float GetFarClipPlane() const override { return 8; }
        Vec3 GetCameraPosition() const override { return {}; }
        Vec3 GetCameraRotation() const override { return {}; }
        Vec3 GetCameraRightDirection() const override { return {}; }
        void SetMenuCameraState(bool) override {}
        void EnableBackground(bool) override {}
        void SetCameraPosition(Vec3) override {}
        void SetCameraRotation(Vec3) override {}
        void SetCameraPositionAndRotation(Vec3, Quat) override {}
    } camera;
    Object& widget = CreateAt(100);
    widget.Pose().SetLocalScale({2, 2, 2});
    vfx.PlayEffect(BaseUIVFXParameters("Test/UI particles", widget, {0.5f, 0.3f}, camera));
    const Transform& effect = FindComponentBelow<BaseVFX>(widget)->Pose();
    CHECK(effect.Position() == Vec3(5, 3, 40));
    CHECK(effect.ToWorld().up.Length() == doctest::Approx(10));
}

TEST_CASE_FIXTURE(Game, "each mission has all its effects anew, and nothing of the last one is left") {
    LogCapture log;
    Object& menu = world.GetScenes().Permanent().Create("Menu");
    for (const char* mode : {"GlobalGame", "Tutorial", "GlobalGame"}) {
        Get<IGameModeManager>().RunGameMode(mode);
        Run(1);
        CHECK(menu.Children().empty());
        auto& vfx = SceneContext::Instance(world).GetBean<IVFXManager>();
        vfx.PlayEffect(ParentedVFXParameters(VisualEffectType::NPCFlame, &menu));
        CHECK(menu.Children().size() == 1);
        SizedExplosionParametrs explosion(VisualEffectType::ExplosionFire);
        for (int i = 0; i < 100; ++i) vfx.EmitEffect(explosion);  // all that a pool has
    }
    Get<IGameModeManager>().RunGameMode("None");
    Run(1);
    CHECK(menu.Children().empty());
    CHECK(log.Take() == std::vector<std::string>());
}
