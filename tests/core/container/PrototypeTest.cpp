/*
 * Checks pooled prototypes: how many there may be, which beans they see, and what happens when
 * they go back. Fixture starts a scene context with a Tower as singleton and the Drone template as
 * prototype; a drone has a Pilot and, below it, a Gunner. Callbacks of returning pilots append to
 * one global string, so its text shows who was told and in what order. Returned objects are used
 * again, which is why several tests check that nothing of an earlier use sticks to the next.
 */
#include "core/Manager.h"
#include "core/container/Exceptions.h"
#include "tests/core/container/ContainerFixture.h"

using namespace Vontra;

namespace {

std::string returns;

class ICallSign : public virtual IBean {
public:
    std::string callSign;
};

class Tower final : public Component, public virtual ICallSign {
    COMPONENT()
public:
    Tower() { callSign = "tower"; }
};

// Writes its bare name when it returns itself, and its name in parentheses when it is told of
// another's return.
class Pilot final : public Component, public virtual IPreReturned, public virtual IKnowALoss {
    COMPONENT()
public:
    std::string name;
    Inject<ICallSign> callSign;

    void OnReturn(const ReturnParametrs&) { returns += "(" + name + " hears)"; }
    void Fail() { throw std::runtime_error("mayday"); }

private:
    void PreReturned() override { returns += name; }
    void KnowALoss(Object&, IBean*) override { returns += "(" + name + " mourns)"; }
};

// Gets its call sign in PostResolved, so a reader who sees "drone" knows that the prototype's
// beans have been started.
class Gunner final : public Component, public virtual ICallSign, public virtual IPostResolved {
    COMPONENT()
public:
    InjectAll<ICallSign> all;
    Inject<Pilot> pilot;

private:
    void PostResolved() override { callSign = "drone"; }
};

struct Fixture : ContainerFixture {
    PrototypePools* pools = nullptr;
    Template drone = world.GetTemplates().Get("Drone");

    Fixture() {
        returns.clear();
        // The tower has to exist before the start, as the settings name its object.
        Add<Tower>("Tower");
        pools = &Start<SceneContext>("{PrototypeBeanPrefabs: ['Drone'], SingletonBeanPresetObjects: ['Tower']}")
                     .Prototypes();
    }

    Pilot& Create(const char* name, const Pilot* master = nullptr) {
        Pilot& pilot =
            *pools->CreatePrototype<Pilot>({.position = {0, 5, 0}, .master = master ? &master->Owner() : nullptr});
        pilot.name = name;
        return pilot;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a pool doubles until as many are in use as there may be") {
    // CreatePrototype gives null at the limit, which ends the loop.
    int made = 0;
    while (pools->CreatePrototype<Pilot>()) ++made;
    CHECK(made == 100);
    const std::vector<Pilot*> all = SceneContext::Instance(world).FarBeans<Pilot>();
    REQUIRE(all.size() == 100);
    // A destroyed prototype frees its place at once, without a frame in between, and exactly one
    // more fits.
    all[7]->Owner().Destroy();
    CHECK(pools->CreatePrototype<Pilot>());
    CHECK_FALSE(pools->CreatePrototype<Pilot>());
}

TEST_CASE_FIXTURE(Fixture, "the beans of a prototype see each other, then its master's, then those of the container") {
    const Pilot& leader = Create("leader");
    CHECK(leader.Owner().Pose().Position() == Vec3(0, 5, 0));
    CHECK(leader.Owner().IsActiveInHierarchy());
    CHECK(leader.callSign->callSign == "drone");
    Pilot& wingman = Create("wingman", &leader);
    const Gunner& gunner = *FindComponentBelow<Gunner>(wingman.Owner());
    // Both the wingman and its master have a Pilot; the prototype's own comes first.
    CHECK(&*gunner.pilot == &wingman);
    // Its own sign, that of the leader's gunner and the tower's, in this order.
    CHECK(gunner.all.Count() == 3);
    CHECK(gunner.all[2].callSign == "tower");

    Object& object = wingman.Owner();
    CHECK(pools->PrefabOf(&object) == drone);
    CHECK(pools->ReturnBean(&object));
    // The object is back in its pool already, so a second return is refused with false.
    CHECK_FALSE(pools->ReturnBean(&object));
    CHECK_FALSE(object.IsActiveInHierarchy());
    // A return also cuts the injected neighbours, so using one throws.
    CHECK_THROWS_AS(*wingman.callSign, NoSuchBeanException);
    CHECK_THROWS_WITH(SceneContext::Instance(world).GetBean<Pilot>(&object),
                      "No such context for gameObject: Context/Drone_Pool/Drone(Clone)");
    CHECK(&Create("next") == &wingman);  // the last one that came back
}

TEST_CASE_FIXTURE(Fixture, "a master takes its slaves back with it, those of slaves first") {
    Pilot& general = Create("G");
    Pilot& first = Create("a", &general);
    Create("b", &general);
    Create("x", &first);
    // By now G has the slaves a, b and c, a has x, and c has y.
    Create("y", &Create("c", &general));
    pools->ReturnBean(&first.Owner());
    // Returning a takes x along but leaves its master G and the other slaves in use.
    CHECK(returns == "ax");
    Create("d");  // the same object, on its own now
    returns.clear();
    pools->ReturnBean(&general.Owner());
    // G goes first, then its slaves b and c, then y of c. The pilot d is missing because its new
    // use has no master.
    CHECK(returns == "Gbcy");
}

TEST_CASE_FIXTURE(Fixture, "who asked for it hears of a return once, the newest first") {
    Pilot &lost = Create("L"), &watcher = Create("w"), &gone = Create("g");
    pools->AddBeforeReturnEvent(&lost.Owner(), On<&Pilot::OnReturn>(&watcher));
    // The same listener again, which must not be heard twice.
    pools->AddBeforeReturnEvent(&lost.Owner(), On<&Pilot::OnReturn>(&watcher));
    pools->AddBeforeReturnEvent(&lost.Owner(), On<&Pilot::Fail>(&watcher));
    pools->MakeBeanKnowALoss(gone, &lost.Owner());
    pools->MakeBeanKnowALoss(watcher, &lost.Owner());
    // This ends the use in which gone asked for news, so its next use must not mourn.
    pools->ReturnBean(&gone.Owner());
    Create("g");  // another use of it
    returns.clear();
    pools->ReturnBean(&lost.Owner());
    // The pilot's own PreReturned comes first, then the listeners from the newest to the oldest.
    // Fail sits between the two of w: it costs one line in the log and doesn't stop the rest.
    CHECK(returns == "L(w mourns)(w hears)");
    CHECK(log.Take().size() == 1);
    returns.clear();
    pools->ReturnBean(&Create("L").Owner());
    // Listeners belong to one use of the object, so the next return tells nobody else.
    CHECK(returns == "L");
}

TEST_CASE_FIXTURE(Fixture, "a delayed return means the use that it was asked for") {
    Object& object = Create("a").Owner();
    CHECK(pools->ReturnBeanWithDelay(&object, 1));
    pools->ReturnBean(&object);
    CHECK(&Create("b").Owner() == &object);
    pools->ReturnBeanWithDelay(&object, 2);
    // The first request would have been due after 1 second, but its use is over. The second one is
    // due after 2, so the object is active at 1.5 and gone at 2.5.
    world.RunFrame(1.5f);
    CHECK(object.IsActiveInHierarchy());
    world.RunFrame(1);
    CHECK_FALSE(object.IsActiveInHierarchy());
}
