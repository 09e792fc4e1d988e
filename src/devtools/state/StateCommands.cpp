#include <algorithm>
#include <cmath>
#include <set>

#include "combat/camera/ICameraManager.h"
#include "combat/camera/behaviour/ICameraBehaviour.h"
#include "core/ScriptCommands.h"
#include "engine/audio/AudioListener.h"
#include "engine/base/Log.h"
#include "engine/input/HeldKeys.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/render/camera/Camera.h"
#include "engine/ui/controls/ScrollRect.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"
#include "progression/buildings/BuildingObject.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/panelmanager/IView.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/tutorial/ITutorialManager.h"

namespace Vontra::Zan::Mission::Player {

/// Whether something that has held the game has let go of it again: its time, the player's mode and figure, the
/// screens, the camera, whose ears he hears with, lists, buildings, hints.
///     remember
///     as before 10                          fails if that isn't so again within 10 s, and tells what differs
///     as before 10 anyway                   only tells it
/// Meanwhile he closes what opens.
class StateCommands final : public ScriptCommands {
    COMPONENT()

    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ITutorialManager> tutorialManager;
    InjectMission<ICurrentActorProcessor> currentActorProcessor;
    InjectMission<IPlayerManager> playerManager;
    InjectMission<ICameraManager> cameraManager;
    InjectMission<IQuestManager> questManager;

    using State = std::set<std::string>;
    State remembered;
    double patienceEnds = 0;  // s, unscaled
    HeldKeys fingers;

    void PostResolved() override {
        Add("remember", [this](ScriptWords&) { remembered = Look(); });
        Add("as", [this](ScriptWords& words) {
            if (!words.TakeIf("before")) throw ScriptError("it can be as before");
            const float seconds = words.Number();
            return Compare(seconds, words.TakeIf("anyway"));
        });
    }
    CommandState Compare(float seconds, bool isCalm) {
        const double now = GetTime().UnscaledNow();
        if (patienceEnds == 0) patienceEnds = now + seconds;
        const State state = Look();
        if (state != remembered && now < patienceEnds) {
            CloseWindows(state, now);
            return CommandState::Waiting;
        }
        patienceEnds = 0;
        fingers.HoldOnly(GetWorld().Get<Input>(), {});
        if (state == remembered) return CommandState::Done;
        std::string difference;
        for (const std::string& each : state) difference += remembered.contains(each) ? "" : "\n  now: " + each;
        for (const std::string& each : remembered) difference += state.contains(each) ? "" : "\n  no more: " + each;
        if (!isCalm) throw ScriptError("it isn't as before" + difference);
        LogWarning("it isn't as before" + difference);
        return CommandState::Done;
    }
    /// As he would: talks are heard to their end, and what asks him something is refused.
    void CloseWindows(const State& state, double now) {
        const auto isNew = [this](const std::string& each) {
            return each.starts_with("open: ") && !remembered.contains(each);
        };
        const auto isTalk = [](const std::string& each) { return each.ends_with("/Dialog"); };
        const Key key = std::ranges::any_of(state, isTalk) ? Key::Enter : Key::Escape;
        const bool presses = std::ranges::any_of(state, isNew) && std::fmod(now, 1) < 0.1;
        fingers.HoldOnly(GetWorld().Get<Input>(), presses ? std::vector{key} : std::vector<Key>());
    }

    State Look() const {
        State state;
        if (timeScaleManager->IsPause() || GetTime().Scale() != 1) state.insert("time is slowed");
        if (tutorialManager->IsTutorialActive()) state.insert("hints are given");
        for (const Object* const root : AllRoots(GetWorld())) AddWhatHolds(*root, state);
        if (!playerManager) return state;
        if (questManager->IsQuestActive()) state.insert("a quest runs");
        const auto& mode = dynamic_cast<const Described&>(*currentActorProcessor->GetCurrentActor());
        state.insert("he is a " + std::string(mode.GetClass().Name()));
        const ICameraBehaviour* const view = cameraManager->GetCurrentMode();
        state.insert("the camera's mode is " + (view ? view->GetName() + " " + view->GetCurrentConfig() : "none"));
        const Object& figure = playerManager->GetCurrentPlayerPresenter().GetModelHelper().Owner();
        if (!figure.IsActiveInHierarchy()) state.insert("he can't be seen");
        return state;
    }
    static void AddWhatHolds(const Object& root, State& state) {
        ForEachComponent<IView>(root, Inactive::Skipped, [&](IView& each) {
            const bool isWindow = each.GetViewType() == ViewType::Content || each.GetViewType() == ViewType::PopUp;
            if (isWindow && each.IsActive()) state.insert("open: " + each.GetGameObject().Path());
        });
        ForEachComponent<engine::Camera>(root, Inactive::Skipped, [&](engine::Camera& each) {
            if (each.IsEnabled()) state.insert("films: " + each.Owner().Path());
        });
        ForEachComponent<AudioListener>(root, Inactive::Skipped, [&](AudioListener& each) {
            if (each.IsEnabled()) state.insert("listens: " + each.Owner().Path());
        });
        ForEachComponent<ScrollRect>(root, Inactive::Included, [&](ScrollRect& each) {
            if (!each.IsEnabled()) state.insert("locked: " + each.Owner().Path());
        });
        ForEachComponent<BuildingObject>(root, Inactive::Included, [&](BuildingObject& each) {
            if (!each.Owner().IsActive()) state.insert("hidden: " + each.Owner().Path());
        });
    }
};

}  // namespace Vontra::Zan::Mission::Player
