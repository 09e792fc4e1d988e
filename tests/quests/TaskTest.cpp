#include "combat/universaldialing/AreaCleaner.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "npc/QuestSpawns.h"
#include "quests/helpers/QuestBossHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "tests/ManagerTest.h"
#include "tests/quests/FakeQuestManager.h"

using namespace Vontra;

namespace {

class Errand final : public AbstractTask {
    COMPONENT()
public:
    using AbstractTask::FailTask;
    using AbstractTask::FinishTask;
    int begun = 0;

private:
    void SetUpTask() override { ++begun; }
};

class Thing final : public Component, public IWithID {
    COMPONENT()
    int ID() const override { return id; }

public:
    int id = 0;
};

class Place final : public Component, public virtual IBean {
    COMPONENT()
public:
    AreaCleaner cleaner;
};

class Giants final : public Component, public virtual IBean {
    COMPONENT()
public:
    QuestBossHelper helper;
};

/// Whoever comes is dead.
struct Graves : Tracked, virtual IBossManager {
    bool IsContainsID(int) const override { return true; }
    int SpawnBoss(const std::string&, Vec3, Quat, const BossTaskInfoContainer&) override { return 5; }
    void RemoveBoss(int) override {}
    void ToggleBoss(int, bool) override {}
    void TeleportBoss(int, Vec3, Quat) override {}
    Vec3 GetBossPosition(int) const override { return {}; }
    Vec3 GetBossMarkOffset(int) const override { return {}; }
    bool IsBossAlive(int) const override { return false; }
    std::string GetBossMood(int) const override { return {}; }
    int GetNearestBoss(Vec3) const override { return -1; }
    std::optional<BossFace> GetNearestFace(Vec3) const override { return {}; }
};

struct Things : Tracked, virtual IDynamicObjectHolder {
    bool IsContainsID(int) const override { return true; }
    void ClearAreaFromObject(int id, Vec3, float, bool) override { gone += std::to_string(id) + " "; }
    std::string gone;
};

}  // namespace

TEST_CASE("a task reports, and may begin again within its report") {
    FakeQuestManager quests;
    QuestReferencesContainer references;
    references.QuestManagerInstance = &quests;
    TestContext test;
    Errand& task = test.scene.Create("Errand").Add<Errand>();
    task.MakeGlobalReference(references);

    std::string reports;
    task.StartTask([&](TaskStatus status) {
        reports += status == TaskStatus::Failed ? "failed " : "finished ";
        task.StartTask([&](TaskStatus) { reports += "again "; });
    });
    task.FailTask();
    CHECK(task.begun == 2);
    task.FinishTask();
    task.FinishTask();  // nobody waits for it any more
    CHECK(reports == "failed again ");

    task.PlayerWasDie();
    CHECK(quests.failures == 1);
}

TEST_CASE("one blow that does for a boss ends all tasks that wait for it") {
    Graves graves;
    TestContext test(graves);
    QuestReferencesContainer references;
    references.BossHelper = &test.Start<Giants>().helper;
    references.BossHelper->SpawnQuestBoss("", {}, {}, {});
    std::string reports;
    for (const char* const kind : {"WaitBossHealthTask", "KillBossTask"}) {
        auto& task = test.Start<IQuestTask>((std::string("{type: '") + kind + "'}").c_str());
        dynamic_cast<AbstractTask&>(task).MakeGlobalReference(references);
        task.StartTask([&](TaskStatus status) { reports += status == TaskStatus::Failed ? "failed " : "finished "; });
    }
    CHECK(reports == "finished finished ");
}

TEST_CASE("what stands in the way of a quest is sent off once, whatever it is made of") {
    Things things;
    TestContext test(things);
    test.world.AddSystem<Physics>();
    test.Start<IUniversalDialer>();
    Place& place = test.Start<Place>();
    place.cleaner.SetLayerMask({3});
    const auto put = [&](int id, int layer, float x) {
        Object& body = test.scene.Create("Body");
        body.Pose().SetPosition({x, 0, 0});
        body.Add<Thing>().id = id;
        for (const char* part : {"Left", "Right"}) {
            Object& half = test.scene.Create(part, &body);
            half.SetLayer(layer);
            half.Add<BoxCollider>();
        }
    };
    put(1, 3, 0);
    put(2, 4, 0);
    put(3, 3, 2);
    put(4, 3, 9);
    test.Run(0.1f);
    place.cleaner.Clear({}, 3, true);
    CHECK(things.gone == "1 3 ");
}
