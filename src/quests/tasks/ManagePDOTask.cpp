#include <algorithm>

#include "quests/helpers/QuestAddObjectToManagerHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "world/city/Spot.h"
#include "world/pdo/PseudoDynamicObject.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

namespace {

ENUM(PDOAction, Spawn = 0, Remove = 1, WaitForDisactive = 2)

struct QuestProp {
    Template FIELD(prop);
    std::vector<Spot> FIELD(places);  // one at each
};

}  // namespace

/// Things that he is to knock over or destroy: it puts them up in place of those before, takes them away, or waits
/// until none stands. Those of a later step can stand there from the start, so that none comes before his eyes.
class ManagePDOTask final : public AbstractTask {
    COMPONENT()
    PDOAction FIELD(action);
    std::vector<QuestProp> FIELD(pdos);
    float FIELD(radius, 1e4f, "m", {0, 1e4});  // it waits for those so near to this

    Inject<ITargetMarkManager> targetMarkManager;

    void SetUpTask() override {
        if (action == PDOAction::WaitForDisactive) return;
        QuestReferences->AddObjectToManagerHelper->RemoveAllPDOs();
        if (action == PDOAction::Spawn) QuestReferences->AddObjectToManagerHelper->AddPDOs(MakeProps());
        FinishTask();
    }
    std::vector<Ref<PseudoDynamicObject>> MakeProps() {
        std::vector<Ref<PseudoDynamicObject>> props;
        for (const QuestProp& each : pdos) {
            for (const auto& [position, rotation] : each.places) {
                Object& copy = each.prop.Copy(Owner().GetScene(), position, rotation);
                props.emplace_back(FindComponent<PseudoDynamicObject>(copy));
            }
        }
        return props;
    }
    void UpdateProcess() override {
        bool isOver = true;
        for (const Ref<PseudoDynamicObject>& each : QuestReferences->AddObjectToManagerHelper->GetPDOs()) {
            if (!each || each->HasFallen() || Distance(each->Pose().Position(), Pose().Position()) > radius) continue;
            targetMarkManager->SetTarget("QuestRedTarget", each->ID(), each->Pose().Position());
            isOver = false;
        }
        if (isOver) FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
