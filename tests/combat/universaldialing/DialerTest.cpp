#include <doctest/doctest.h>

#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "combat/statuseffects/StatusEffectStuff.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "engine/base/Tracked.h"
#include "tests/TestContext.h"
#include "tests/services/content/FakeDatabaseManager.h"

using namespace Vontra;

namespace {

/// Holds those from `first` on, and writes down what happens to them.
struct People : Tracked, virtual IHitReceiverManager, virtual IStatusEffectReceiverManager {
    explicit People(int first, float hp = 1000) : first(first), hp(hp) {}
    bool IsContainsID(int id) const override { return id >= first && id < first + 10; }
    void Hit(int id, int, float damage, DamageType type, Vec3, Vec3, BodyPartType) override {
        news += std::to_string(id) + ToText(type) + " ";
        hp -= damage;
        if (hp <= 0 && effects) effects->RemoveAllTargetStatusEffects(id);
    }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return hp > 0; }
    void UpdateStatusEffect(StatusEffectStuff&) override {}
    void RemoveStatusEffect(StatusEffectStuff&) override { ++ends; }

    const int first;
    float hp;
    std::string news;
    int ends = 0;
    IStatusEffectManager* effects = nullptr;
};

}  // namespace

TEST_CASE("a blow reaches who holds its victim, and nobody when he is gone") {
    People gang(10), police(15);
    TestContext test(gang, police);
    const auto& dialer = test.Start<IUniversalDialer>();
    const auto hit = [&](int id) { dialer.Dial<IHitReceiverManager>(id).Hit(id, 1, 5, DamageType::Bullet, {}, {}, {}); };
    hit(12);
    hit(17);  // both have him
    hit(22);
    hit(99);
    CHECK(gang.news == "12Bullet 17Bullet ");
    CHECK(police.news == "22Bullet ");
    CHECK_FALSE(dialer.Dial<IHitReceiverManager>(99).IsHitTargetLivelyAndNotDead(99, {}, {}));
}

TEST_CASE("who burns is hurt until the fire is out, or he is") {
    FakeDatabaseManager database(
        R"({Flame: {type: "BurningStatusEffectInfo", durationTime: 2, ticDeltaTime: 0.5, damagePerTic: 10}})");
    People people(10);
    TestContext test(database, people);
    test.Start<IRuntimeGeneratorID>();
    test.Start<IUniversalDialer>();
    auto& effects = test.Start<IStatusEffectManager>();
    people.effects = &effects;

    effects.AddStatus("Flame", 10, 1);
    effects.AddStatus("Freeze", 10, 1);
    test.Run(1);
    CHECK(people.hp == doctest::Approx(980));  // at once, and after half a second
    effects.AddStatus("Flame", 10, 1);         // both last two seconds from here on
    test.Run(1.9f);
    CHECK(people.ends == 0);
    test.Run(0.2f);
    CHECK(people.ends == 2);
    const float left = people.hp;
    test.Run(1);
    CHECK(people.hp == left);

    people.hp = 15;  // the second tick kills him, in the midst of three fires
    people.news.clear();
    for (int i = 0; i < 3; ++i) effects.AddStatus("Flame", 10, 1);
    effects.AddStatus("Flame", 11, 1);
    test.Run(0.1f);
    CHECK(people.news == "10Fire 10Fire 11Fire ");
}
