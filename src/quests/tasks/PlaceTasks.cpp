#include <algorithm>

#include "combat/universaldialing/AreaCleaner.h"
#include "engine/objects/Search.h"
#include "quests/helpers/QuestAddObjectToManagerHelper.h"
#include "quests/helpers/QuestCustomPrefabHelper.h"
#include "quests/helpers/QuestPoliceHelper.h"
#include "quests/helpers/QuestZoneHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "world/city/Spot.h"
#include "world/jumper/SimpleJumper.h"

// What the quest does to the place where it happens.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Sends off who and what is in the way there.
class ClearZoneTask final : public AbstractTask {
    COMPONENT()
    float FIELD(zoneRadius, 1, "m", {0, 1e3});
    bool FIELD(forceClear);

    void SetUpTask() override {
        QuestReferences->SpawnCleaner->Clear(Pose().Position(), zoneRadius, forceClear);
        FinishTask();
    }
};

/// A circle around this, which he may leave only for some seconds.
class SetQuestZoneTask final : public AbstractTask {
    COMPONENT()
    float FIELD(zoneRadius, 0, "m", {0, 1e4});
    float FIELD(failRadius, -1, "m", {-1, 1e4});  // beyond it, where the quest is lost at once; -1: nowhere
    bool FIELD(clearZone);
    bool FIELD(forceClear);

    void SetUpTask() override {
        const Vec3 center = Pose().Position();
        QuestReferences->ZoneHelper->SetQuestZone(center, zoneRadius, failRadius);
        if (clearZone)
            QuestReferences->SpawnCleaner->Clear(center, zoneRadius + std::max(failRadius, 0.0f), forceClear);
        FinishTask();
    }
    bool LeadsOn() const override { return true; }
};

class RemoveQuestZoneTask final : public AbstractTask {
    COMPONENT()
    void SetUpTask() override {
        QuestReferences->ZoneHelper->RemoveQuestZone();
        FinishTask();
    }
};

namespace {

ENUM(JumperAction, Spawn = 0, Remove = 1)

}  // namespace

/// Puts up the jump pads that stand below it, inactive until then; or takes all of the quest away.
class ManageJumpersTask final : public AbstractTask {
    COMPONENT()
    JumperAction FIELD(action);

    void SetUpTask() override {
        QuestAddObjectToManagerHelper& objects = *QuestReferences->AddObjectToManagerHelper;
        if (action == JumperAction::Spawn) {
            objects.RemoveJumpers(JumpersBelow());  // it may be set up again
            objects.AddJumpers(JumpersBelow());
        } else {
            objects.RemoveAllJumpers();
        }
        FinishTask();
    }
    std::vector<Ref<SimpleJumper>> JumpersBelow() const {
        const std::vector<SimpleJumper*> jumpers = ComponentsBelow<SimpleJumper>(Owner(), Inactive::Included);
        return {jumpers.begin(), jumpers.end()};
    }
};

class SpawnCustomPrefabTask final : public AbstractTask {
    COMPONENT()
    Template FIELD(spawnedPrefab);
    Spot FIELD(spawnPosition);

    void SetUpTask() override {
        const auto& [position, rotation] = spawnPosition;
        QuestReferences->CustomPrefabHelper->SpawnCustomPrefab(spawnedPrefab, position, rotation);
        FinishTask();
    }
};

/// Comes a while later, and lies where this stands.
class LoadResourceTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(resourceName, "", "ResourceName");

    void SetUpTask() override {
        QuestReferences->CustomPrefabHelper->LoadPrefabFromResources(resourceName, Owner());
        FinishTask();
    }
};

class RemoveCustomPrefabTask final : public AbstractTask {
    COMPONENT()
    void SetUpTask() override {
        QuestReferences->CustomPrefabHelper->RemoveSpawnedPrefabs();
        FinishTask();
    }
};

/// The police want him neither more nor less.
class ChangeFreezeCriminalPoints final : public AbstractTask {
    COMPONENT()
    bool FIELD(isFreeze);

    void SetUpTask() override {
        QuestReferences->PoliceHelper->ChangeFreezeCriminalPoints(isFreeze);
        FinishTask();
    }
};

class ClearCriminalTask final : public AbstractTask {
    COMPONENT()
    void SetUpTask() override {
        QuestReferences->PoliceHelper->ResetCriminal();
        FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
