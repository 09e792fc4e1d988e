/*
 * Starts containers in small worlds and checks what they log on failure, the order in which beans
 * start, and which beans a lookup finds. Objects with beans are created first and the context is
 * started after them, because the start is what gathers and connects them. The tests then read the
 * log, the injected fields or Stamps(). Beans that take part in the order test append to one
 * global string, which that test clears before it starts. Templates copied into a world are
 * covered too, with and without a running mission.
 */
#include "core/Manager.h"
#include "core/container/Exceptions.h"
#include "tests/core/container/ContainerFixture.h"

using namespace Vontra;

namespace {

/// An interface that is no bean's own.
class IStamp {
public:
    virtual ~IStamp() = default;
    virtual std::string Stamp() const = 0;
};

// Answers with its label, so a text made by Stamps() shows which clerks were found and in what
// order.
class Clerk : public Component, public virtual IBean, public virtual IStamp {
    COMPONENT()
public:
    std::string FIELD(label);
    std::string Stamp() const override { return label; }
};

// Marked as a singleton, so a start with empty settings finds it without its object being listed.
// Clerks on active objects below it come along.
class Chief : public Clerk {
    COMPONENT()
    SINGLETON()
public:
    // Filled with the first match of the lookup order, which for a chief in the mission is the
    // chief itself.
    Inject<IStamp>    first;
    InjectAll<IStamp> all;
    Inject<BindoraContext> context;
};

class Trainee final : public Chief {  // the mark of its base doesn't count
    COMPONENT()
};

class IHen : public virtual IBean {};
class IEgg : public virtual IBean {};
// Hen and Egg inject each other and both have a PostResolved, so neither can start before the
// other.
class Hen final : public Component, public virtual IHen, public virtual IPostResolved {
    COMPONENT()
    Inject<IEgg> egg;
    void PostResolved() override {}
};
class Egg final : public Component, public virtual IEgg, public virtual IPostResolved {
    COMPONENT()
    Inject<IHen> hen;
    void PostResolved() override {}
};
/// Needs one of the loop, but is no part of it.
class Farmer final : public Component, public virtual IPostResolved {
    COMPONENT()
    Inject<IHen> hen;
    void PostResolved() override {}
};

std::string order;

// Injects nothing, so it is expected to start before Collector even when it is listed after it.
class Loner final : public Component, public virtual IStamp, public virtual IPostResolved {
    COMPONENT()
    std::string Stamp() const override { return ""; }
    void PostResolved() override { order += "loner "; }
};
/// Waits for nobody, but has neighbours.
class Collector final : public Component, public virtual IPostResolved {
    COMPONENT()
    InjectAll<IStamp> stamps;
    void PostResolved() override { order += "collector "; }
};

// Its exception must end up as a line in the log that names the bean, not in the test that starts
// the container.
class Sleeper final : public Component, public virtual IPostResolved {
    COMPONENT()
    void PostResolved() override { throw std::runtime_error("five more minutes"); }
};

/// Comes out of a template.
class Visitor final : public Component, public virtual IPostResolved {
    COMPONENT()
public:
    Inject<IStamp> first;
    // May be empty, unlike first: it is filled when a mission starts and emptied again when that
    // mission's scene goes.
    InjectMission<Chief> chief;
    bool startedBeforeActive = false;

    // Records that the copy was still inactive at this moment, which means that injection and
    // start come before activation.
    void PostResolved() override { startedBeforeActive = !Owner().IsActiveInHierarchy(); }
};

// Keeps the lookup order and puts a space after each stamp, so the expected texts end in a space.
std::string Stamps(const BindoraContext& context) {
    std::string text;
    for (const IStamp* each : context.GetBeans<IStamp>()) text += each->Stamp() + " ";
    return text;
}

}  // namespace

TEST_CASE_FIXTURE(ContainerFixture, "a failing start says why") {
    // Takes the one line that the start may log and cuts it after "OnCreated: ", which is 11
    // characters long. A second line would fail the test.
    const auto failure = [&] {
        const std::vector<std::string> lines = log.Take();
        REQUIRE(lines.size() == 1);
        return lines[0].substr(lines[0].find("OnCreated: ") + 11);
    };
    // The first line lists whoever is left waiting, Farmer included. The last one shows just the
    // loop, Hen to Egg and back.
    SUBCASE("a loop, by its beans") {
        StartWith<GlobalContext, Farmer, Hen, Egg>();
        CHECK(failure() ==
              "Can not post resolve beans: [Beans (Farmer), Beans (Hen), Beans (Egg), ].\nDependencies loop found.\n"
              "Beans (Hen) -> Beans (Egg) -> Beans (Hen)");
    }
    SUBCASE("all missing neighbours, and who needs them") {
        StartWith<GlobalContext, Farmer, Egg>();
        CHECK(failure() == "Couldn't resolve bean by type:\nBeans (Farmer): IHen\nBeans (Egg): IHen");
    }
    SUBCASE("whose start it was") {
        StartWith<GlobalContext, Sleeper>();
        CHECK(failure() == "Beans (Sleeper) can't start: five more minutes");
    }
    SUBCASE("a component whose class is unknown") {
        // Start() creates its context in the scene that this pointer names, so it has to point to
        // the faulty one.
        scene = &world.GetScenes().LoadNow("Faulty", LoadMode::Additive);
        // Drops what the loading itself has logged, since failure() accepts a single line.
        log.Take();
        Start<SceneContext>();
        CHECK(failure() == "Bank have some missing components");
    }
    SUBCASE("a second context in the scene") {
        Start<SceneContext>();
        Start<SceneContext>();
        CHECK(failure() == "Bindora Context duplication");
    }
}

TEST_CASE_FIXTURE(ContainerFixture, "who has neighbours starts after those who have none") {
    order.clear();
    // Collector is listed first on purpose: the order must come from the neighbours, not from the
    // list.
    StartWith<GlobalContext, Collector, Loner>();
    CHECK(order == "loner collector ");
}

TEST_CASE_FIXTURE(ContainerFixture, "beans are found by any type, those of the scene before the global ones") {
    CHECK_THROWS_WITH_AS(GlobalContext::Instance(world), "GlobalContext is not initialized", NotInitializedException);
    CHECK_THROWS_WITH_AS(SceneContext::Instance(world), "SceneContext is not initialized", BindoraException);

    // Brings the global context and its clerk "global".
    world.GetScenes().LoadNow("Offices", LoadMode::Additive);
    const auto addClerk = [&](const char* label, Object* parent) {
        Object& object = scene->Create(label, parent);
        object.Add<Clerk>().label = label;
        return &object;
    };
    Chief& chief = scene->Create("Office").Add<Chief>();
    chief.label = "chief";
    addClerk("present", &chief.Owner());
    addClerk("absent", &chief.Owner())->SetActive(false);
    // Trainee inherits from Chief but lacks the mark, so the clerk below it stays unknown to the
    // container.
    addClerk("stranger", &scene->Create("School").Add<Trainee>().Owner());
    Start<SceneContext>();

    const BindoraContext& mission = SceneContext::Instance(world);
    // "absent" is inactive and "stranger" has no marked parent. The two others of the scene come
    // before the global one.
    CHECK(Stamps(mission) == "chief present global ");
    CHECK(mission.GetBean<Clerk>().label == "chief");
    CHECK_THROWS_WITH_AS(mission.GetBean<IHen>(), "Couldn't resolve bean by type: IHen", NoSuchBeanException);
    CHECK(&mission.GetBean<Random>() == &world.GetRandom());
    CHECK(&*chief.context == &mission);
    CHECK(chief.first->Stamp() == "chief");
    REQUIRE(chief.all.Count() == 3);

    // IStamp knows nothing of Component, hence the cast across. Destroy() takes effect in two
    // steps: the object can still be used in this frame, and after the next one its use throws.
    dynamic_cast<Component&>(chief.all[1]).Destroy();
    CHECK(chief.all[1].Stamp() == "present");  // others may take leave of it until its memory goes
    world.RunFrame(0.02f);
    CHECK_THROWS_WITH(chief.all[1].Stamp(), "a neighbour is used that was destroyed: IStamp");

    // Replacing the scene ends the mission, while the global beans outlive it.
    world.GetScenes().LoadNow("Empty", LoadMode::Single);
    CHECK_THROWS(SceneContext::Instance(world));
    CHECK(Stamps(GlobalContext::Instance(world)) == "global ");
    CHECK(log.Take().empty());
}

TEST_CASE_FIXTURE(ContainerFixture, "a scene that starts alone loads the global beans, and there is one set of them") {
    Start<SceneContext>("{GlobalContextSceneName: 'Offices'}");
    CHECK(Stamps(SceneContext::Instance(world)).empty());
    // The global scene isn't there right after the start; three frames are enough for it to
    // arrive.
    for (int i = 0; i < 3; ++i) world.RunFrame(0.02f);
    CHECK(Stamps(SceneContext::Instance(world)) == "global ");

    // A second load of the same scene must not double the beans, or the text would be "global
    // global ".
    world.GetScenes().LoadNow("Offices", LoadMode::Additive);
    CHECK(Stamps(GlobalContext::Instance(world)) == "global ");
    CHECK(log.Take().empty());
}

TEST_CASE_FIXTURE(ContainerFixture, "what a template has gets its neighbours while it is copied") {
    const auto visit = [&](engine::Scene& place) -> Visitor& {
        return *FindComponent<Visitor>(world.GetTemplates().Get("Visitor").Copy(place));
    };
    world.GetScenes().LoadNow("Offices", LoadMode::Additive);
    // Lives outside the mission's scene, so it sees global beans alone and survives the mission.
    Visitor& resident = visit(world.GetScenes().Permanent());
    CHECK(resident.startedBeforeActive);
    CHECK_FALSE(resident.chief);

    scene->Create("Office").Add<Chief>().label = "chief";
    Start<SceneContext>();
    // A neighbour that was injected once stays, although the mission now has a stamp that would
    // come first for a newcomer.
    CHECK(resident.first->Stamp() == "global");
    REQUIRE(resident.chief);
    CHECK(resident.chief->label == "chief");
    const Visitor& guest = visit(*scene);
    CHECK(guest.first->Stamp() == "chief");
    CHECK_FALSE(guest.chief);  // what goes with the mission has it as any other neighbour

    // A copy whose neighbours are missing throws to the caller and leaves no object behind in the
    // scene.
    CHECK_THROWS_WITH(world.GetTemplates().Get("Farm").Copy(*scene),
                      "Couldn't resolve bean by type:\nFarm(Clone) (Farmer): IHen");
    CHECK_FALSE(scene->Find("Farm(Clone)"));

    world.GetScenes().LoadNow("Empty", LoadMode::Single);
    CHECK_FALSE(resident.chief);
    CHECK(log.Take().empty());
}
