#include <doctest/doctest.h>

#include "core/loadassetmanager/ILoadAssetHelper.h"
#include "core/loadassetmanager/ILoadAssetManager.h"
#include "core/pool/IInitable.h"
#include "core/pool/IPoolManager.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "tests/TestContext.h"

using namespace Vontra;

namespace {

/// What happens to balloons, in order.
std::string told;

class Balloon final : public Component, public virtual IInitable, public virtual ILoadAssetHelper {
    COMPONENT()
public:
    IPoolManager* pools = nullptr;

    int FIELD(gas, 7);
    Ref<Object> FIELD(holder);

    void Sink(Object* object) {
        CHECK(object == &Owner());
        told += "Sink ";
    }
    void Burst() { throw std::runtime_error("bang"); }
    void Land(Object* object) { pools->ReturnToPool(object); }

private:
    void Init() override { told += Owner().IsActive() ? "Init " : "inactive Init "; }
    void DeInit() override { told += "DeInit "; }

    std::vector<std::string> GetAssetNames() const override { return {}; }
    void PrepareToLoad(const std::string&) override {}
    void AssetLoaded(const LoadedAsset&, const std::string&) override {}
    bool IsLoaded() const override { return true; }
    void DeInit(const std::string&) override {}
};

struct FakeAssets : ILoadAssetManager {
    void LoadAssetHelperActivated(ILoadAssetHelper&) override { told += "load "; }
    void LoadAssetHelperDeactivated(ILoadAssetHelper&) override { told += "unload "; }
};

struct Fixture {
    FakeAssets assets;
    TestContext test{assets};
    IPoolManager& pools = test.Start<IPoolManager>("{PreinitList: [{Prefab: 'Balloon', Count: 3}]}");
    const Template balloon = test.world.GetTemplates().Get("Balloon");

    Fixture() { told.clear(); }

    int Waiting() { return static_cast<int>(test.scene.Find("PoolManager/Balloon_Pool")->Children().size()); }
    Balloon& Take() {
        Balloon& taken = *pools.GetFromPool<Balloon>(balloon);
        taken.pools = &pools;
        return taken;
    }
    /// How many more can be taken.
    int TakeAll() {
        for (int taken = 0;; ++taken) {
            try {
                Take();
            } catch (const std::runtime_error& error) {
                CHECK(std::string(error.what()) == "No such pool named Balloon");
                return taken;
            }
        }
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "pools refill in the background, one copy at a time, up to 100 in all") {
    test.Run(0.1f);
    for (const int waiting : {2, 1, 0, 0}) {
        Take();
        CHECK(Waiting() == waiting);
    }
    test.Run(0.6f);
    CHECK(Waiting() == 1);
    test.Run(5);
    CHECK(Waiting() == 3);
    CHECK(TakeAll() == 96);
    test.Run(5);
    CHECK(Waiting() == 0);
}

TEST_CASE_FIXTURE(Fixture, "what was needed once goes after a while, but neither the first copies nor those in use") {
    Balloon& kept = Take();
    std::vector<Balloon*> crowd;
    for (int i = 0; i < 20; ++i) crowd.push_back(&Take());
    for (Balloon* each : crowd) pools.ReturnToPool(each);
    test.Run(200);
    const int many = Waiting();
    CHECK(many >= 20);
    pools.ReturnToPool(&Take());  // one is still in use now and then
    test.Run(120);
    CHECK(Waiting() < many);
    test.Run(200);
    CHECK(Waiting() == 2);
    CHECK(kept.Owner().IsActive());
}

TEST_CASE("pools go by their templates, have limits of their own, and a full one doesn't stop others") {
    FakeAssets assets;
    TestContext test(assets);
    auto& pools = test.Start<IPoolManager>("{PreinitList: [{Prefab: 'Balloon', Count: 2, MaximumCount: 2}]}");
    const Template balloon = test.world.GetTemplates().Get("Balloon"),
                   toy = test.world.GetTemplates().Get("Toy/Balloon");
    pools.GetFromPool(balloon);
    pools.GetFromPool(balloon);
    CHECK_THROWS(pools.GetFromPool(balloon));
    for (int i = 0; i < 2; ++i) CHECK(pools.PrefabOf(&pools.GetFromPool(toy)) == toy);
    test.Run(2);
    CHECK(test.scene.Find("PoolManager")->Children()[1]->Children().size() > 1);
}

TEST_CASE_FIXTURE(Fixture, "an object is told when it is taken and given back, and is as new each time") {
    Balloon& first = Take();
    Object& object = first.Owner();
    CHECK(told == "Init load ");
    CHECK_FALSE(object.Parent());
    CHECK(pools.PrefabOf(&object) == balloon);

    object.SetParent(&test.scene.Create("Car"));
    object.Pose().SetLocalScale({9, 9, 9});
    first.gas = 0;
    first.holder = &object;
    first.SetEnabled(false);
    told.clear();
    CHECK(pools.ReturnToPool(&first));
    CHECK(pools.ReturnToPool(&first));
    CHECK(told == "DeInit unload ");
    CHECK_FALSE(object.IsActive());
    CHECK_FALSE(pools.PrefabOf(&object));

    CHECK(&pools.GetFromPool(balloon, {1, 2, 3}, Quat::Euler(0, 90, 0)) == &object);
    CHECK(first.gas == 7);
    CHECK_FALSE(first.holder);
    CHECK(first.IsEnabled());
    CHECK(object.Pose().Position() == Vec3(1, 2, 3));
    CHECK(object.Pose().LocalScale() == Vec3(2, 2, 2));
    CHECK(object.Pose().Forward().x == doctest::Approx(1));

    CHECK_FALSE(pools.ReturnToPool(&test.scene.Create("Stranger")));
    CHECK_FALSE(pools.ReturnToPool(static_cast<Object*>(nullptr)));
}

TEST_CASE_FIXTURE(Fixture, "a widget has its place in each one that it is put into") {
    Input& input = test.world.AddSystem<Input>(test.world.GetTime());
    test.world.AddSystem<Widgets>(test.world.GetTime(), input, test.files);
    const Template badge = test.world.GetTemplates().Get("Badge");
    for (const Vec2 pivot : {Vec2(0, 0), Vec2(0.5f, 1)}) {
        auto& card = test.scene.Create("Card").Add<RectTransform>();
        card.SetPivot(pivot);
        card.SetSizeDelta({200, 100});
        auto& rect = *pools.GetFromPool<RectTransform>(badge, card.Owner());
        const Vec3 corner = rect.WorldCorners()[2] - card.WorldCorners()[2];
        CHECK(corner == Vec3(-10, -5, 0));
        pools.ReturnToPool(&rect);
    }
}

TEST_CASE_FIXTURE(Fixture, "who wants to know of a return is told once, the newest first, whatever the others do") {
    Balloon& one = Take();
    LogCapture log;
    CHECK(pools.AddBeforeReturnEvent(&one.Owner(), On<&Balloon::Sink>(&one)));
    CHECK(pools.AddBeforeReturnEvent(&one.Owner(), On<&Balloon::Sink>(&one)));
    pools.AddBeforeReturnEvent(&one.Owner(), On<&Balloon::Burst>(&one));
    told.clear();
    pools.ReturnToPool(&one);
    CHECK(told == "Sink DeInit unload ");
    CHECK(log.Take().size() == 1);
    CHECK_FALSE(pools.AddBeforeReturnEvent(&one.Owner(), On<&Balloon::Sink>(&one)));

    Take();
    pools.AddBeforeReturnEvent(&one.Owner(), On<&Balloon::Land>(&one));
    told.clear();
    CHECK(pools.ReturnToPool(&one));
    CHECK(told == "DeInit unload ");
    CHECK(Waiting() == 3);
}

TEST_CASE_FIXTURE(Fixture, "a delayed return concerns only the use that it was meant for") {
    Balloon& one = Take();
    CHECK(pools.ReturnToPoolWithDelay(&one, 1));
    test.Run(0.5f);
    pools.ReturnToPool(&one);
    CHECK_FALSE(pools.ReturnToPoolWithDelay(&one, 1));
    REQUIRE(&Take() == &one);
    test.Run(1);
    CHECK(one.Owner().IsActive());
    pools.ReturnToPoolWithDelay(&one, 1);
    test.Run(1.1f);
    CHECK_FALSE(one.Owner().IsActive());
}

TEST_CASE_FIXTURE(Fixture, "a hundred missions that take objects with them leave the pool what is really taken") {
    Balloon& kept = Take();
    for (int mission = 0; mission < 100; ++mission) {
        Scene& scene = test.world.GetScenes().LoadNow("Empty", LoadMode::Single);
        Object& car = scene.Create("Car");
        for (int i = 0; i < 5; ++i) Take().Owner().SetParent(&car);
        Balloon& returned = Take();
        returned.Owner().SetParent(&car);
        pools.ReturnToPool(&returned);
        Take().Owner().Destroy();
        test.Run(0.1f);
    }
    test.world.GetScenes().LoadNow("Empty", LoadMode::Single);
    CHECK(kept.Owner().IsActive());
    CHECK(TakeAll() == 99);
}
