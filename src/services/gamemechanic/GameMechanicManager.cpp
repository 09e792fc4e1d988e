/*
 * Keeps which features of the game are switched on, and tells the registered objects whenever that
 * is set. The containers say which mechanics a stage sets; ChangeGameStage applies them and saves
 * the stage, so that PostResolved can restore it at the next start. Two things change the stage
 * from within: a completed quest that a container names, and half a minute away from home in the
 * limited game.
 */
#include <algorithm>

#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/Time.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "world/district/IDistrictManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Global::GameMechanic {

namespace {

struct GameMechanicState {
    GameMechanicType FIELD_AS(mechanicType, "MechanicType");
    bool FIELD(IsActive, true);
};

/// What a stage of the game switches on and off, and the quest that leads to it, if one does.
struct GameMechanicStateContainer {
    GameMechanicStageType FIELD(stageType);
    std::vector<GameMechanicState> FIELD(MechanicStates);
    std::string FIELD(QuestName, "", "QuestName");
};

}  // namespace

class GameMechanicManager final : public Component, public virtual IGameMechanicManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* GameStageType = "GameStageType";
    static constexpr int OutOfHomeTimeInSeconds = 30;
    static constexpr float SlowUpdateDelay = 1;  // s

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;
    InjectMission<IQuestManager> questManager;
    InjectMission<ISectorManager> sectorManager;
    InjectMission<IDistrictManager> districtManager;
    InjectMission<IPlayerManager> playerManager;

    std::vector<GameMechanicStateContainer> FIELD(containers);

    struct Mechanic {
        bool isActive = true;
        std::vector<Ref<IGameMechanicRelated>> related;
    };
    // One entry for each member of the enum, found by its value. All start active, so a mechanic
    // that no stage names stays on.
    std::vector<Mechanic> mechanics{NamesOf(GameMechanicType()).Members().size()};
    GameMechanicStageType currentStage{};

    // Counts checks, which SlowUpdateDelay sets a second apart. With a delay of 2 the 30 counts
    // would take a minute.
    int outOfHomeTimer = 0;  // s
    SlowUpdateProc slowUpdateProc{[this] { CheckForPlayerOutOfHome(); }, SlowUpdateDelay};

    void PostResolved() override {
        ChangeGameStage(preferenceManager->LoadValue(GameStageType, GameMechanicStageType::LimitedGame));
        loadSceneManager->AddListener<LoadSceneEvent>(On<&GameMechanicManager::OnSceneLoaded>(this));
    }
    void OnFrame() override { slowUpdateProc.ProceedOnFixedUpdate(GetTime().Delta()); }

    void ChangeGameStage(GameMechanicStageType type) override {
        const auto container = std::find_if(containers.begin(), containers.end(),
                                            [&](const auto& each) { return each.stageType == type; });
        // A stage without a container leaves the mechanics as they are, but is still saved and
        // becomes the current one.
        if (container != containers.end()) {
            for (const GameMechanicState& state : container->MechanicStates)
                SetState(state.mechanicType, state.IsActive);
        }
        preferenceManager->SaveValue(GameStageType, type);
        currentStage = type;
    }
    void SetState(GameMechanicType type, bool isActive) {
        Mechanic& mechanic = Get(type);
        // Set before the calls, so that an object that asks GetMechanicState meanwhile gets the
        // new value.
        mechanic.isActive = isActive;
        // Goes by index, because SetMechanicActive may register another object and so move the
        // elements of the vector. An empty Ref is passed over.
        for (size_t i = 0; i < mechanic.related.size(); ++i) {
            if (mechanic.related[i]) mechanic.related[i]->SetMechanicActive(type, isActive);
        }
    }

    void RegisterGameMechanic(GameMechanicType type, IGameMechanicRelated& mechanicRelated) override {
        Mechanic& mechanic = Get(type);
        mechanic.related.emplace_back(&mechanicRelated);
        mechanicRelated.SetMechanicActive(type, mechanic.isActive);
    }
    void DeregisterGameMechanic(GameMechanicType type, IGameMechanicRelated& mechanicRelated) override {
        auto& related = Get(type).related;
        const auto isIt = [&](const auto& each) { return each.Is(&mechanicRelated); };
        const auto found = std::find_if(related.begin(), related.end(), isIt);
        // Takes out one entry, for this type only; an object registered under several types must
        // leave each. One that isn't registered is ignored.
        if (found != related.end()) related.erase(found);
    }
    bool GetMechanicState(GameMechanicType type) const override {
        return mechanics[static_cast<size_t>(type)].isActive;
    }
    Mechanic& Get(GameMechanicType type) { return mechanics[static_cast<size_t>(type)]; }

    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Mission) return;
        // The quest manager belongs to the mission, so each mission that loads needs the listener
        // anew.
        questManager->AddListener<QuestFinishedEvent>(On<&GameMechanicManager::OnQuestFinished>(this));
    }

    void CheckForPlayerOutOfHome() {
        if (currentStage != GameMechanicStageType::LimitedGame || !playerManager) return;
        if (!loadSceneManager->IsAnyLocationSceneLoaded()) return;
        const Vec3 position = playerManager->GetPlayerPosition();
        const int sector = sectorManager->FindSector(position);
        if (questManager->GetCurrentQuest() || districtManager->GetAreaForSector(sector, position) == "Home") {
            // A check at home or during a quest starts the count again: 29 checks outside and one
            // at home give 0, while the 30th outside changes the stage.
            outOfHomeTimer = 0;
        } else if (++outOfHomeTimer >= OutOfHomeTimeInSeconds) {
            ChangeGameStage(GameMechanicStageType::FullGame);
        }
    }

    void OnQuestFinished(const QuestEventParameters& quest) {
        if (!quest.IsCompleted) return;
        // The loop doesn't stop at a match, so of several containers with this quest the last one
        // decides.
        for (const GameMechanicStateContainer& container : containers) {
            if (container.QuestName == quest.QuestName && container.stageType != currentStage) {
                ChangeGameStage(container.stageType);
            }
        }
    }
};

}  // namespace Vontra::Zan::Global::GameMechanic
