#include "core/Manager.h"
#include "engine/objects/Template.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/loadscene/ILoadSceneManager.h"

namespace Vontra::Zan::Mission::QuestManager {

namespace {

struct Trace {
    std::string FIELD(quest, "", "QuestName");
    std::string FIELD(location);
    Template FIELD(thing);  // stands where its template says
};

}  // namespace

/// What quests change in a location once they are won, for good.
class QuestTraces final : public Component, public virtual IPostResolved {
    COMPONENT()
    std::vector<Trace> FIELD(traces);

    Inject<IQuestManager> questManager;
    Inject<ILoadSceneManager> loadSceneManager;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&QuestTraces::OnSceneLoaded>(this));
        questManager->AddListener<QuestFinishedEvent>(On<&QuestTraces::OnQuestFinished>(this));
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        for (const Trace& each : traces) {
            if (questManager->IsQuestFinished(each.quest)) Show(each);
        }
    }
    void OnQuestFinished(const QuestEventParameters& parameters) {
        for (const Trace& each : traces) {
            if (parameters.IsCompleted && each.quest == parameters.QuestName) Show(each);
        }
    }
    void Show(const Trace& trace) {
        if (loadSceneManager->IsLocationSceneLoaded(trace.location)) trace.thing.Copy(Owner());
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager
