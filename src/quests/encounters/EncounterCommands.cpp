#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "core/ScriptCommands.h"
#include "player/manager/IPlayerManager.h"
#include "quests/encounters/IRandomEncountersManager.h"

namespace Vontra::Zan::Mission::RandomEncounters {

/// What scripts can do with encounters:
///     encounter NPCEncounter     begins it
///     encounter comes 60         waits until he, or the car, is in the city, for at most so many seconds
///     encounter near 5           puts the player so many metres before him, or into the way of who moves
///     encounter stare            keeps the view on him from now on; `encounter blink` lets go
///     encounter over 60          waits until it has ended, for at most so many seconds
class EncounterCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IRandomEncountersManager> encounters;
    Inject<IPlayerManager> playerManager;
    Inject<ICameraManager> cameraManager;

    bool isStaring = false;
    double patienceEnds = 0;
    Vec3 lastPlace, course;  // of him; he stood still if there is no course

    void PostResolved() override {
        Add("encounter", [this](ScriptWords& words) {
            const std::string what = words.Text();
            if (what == "near") return ComeNear(words.Number());
            if (what == "comes")
                return Wait(words.Number(), [&] { return encounters->GetEncounterPosition().has_value(); });
            if (what == "over") return Wait(words.Number(), [&] { return !encounters->IsEncounterRunning(); });
            isStaring = what == "stare";
            if (!isStaring && what != "blink") encounters->BeginEncounter(what);
            return CommandState::Done;
        });
    }
    Vec3 Place() const {
        const auto place = encounters->GetEncounterPosition();
        if (!place) throw ScriptError("nobody is there");
        return *place;
    }
    CommandState ComeNear(float distance) {
        const Vec3 place = Place();
        const Vec3 way = course != Vec3() ? course : (playerManager->GetPlayerPosition() - place).Flat().Normalized();
        playerManager->TeleportPlayer(place + way * distance, Quat::Look(-way), true);
        cameraManager->FocusOnTarget({.TargetDirection = -way});
        return CommandState::Done;
    }
    template <class Condition>
    CommandState Wait(float seconds, Condition isSo) {
        if (patienceEnds == 0) patienceEnds = GetTime().Now() + seconds;
        if (!isSo() && GetTime().Now() < patienceEnds) return CommandState::Waiting;
        patienceEnds = 0;
        if (!isSo()) throw ScriptError("that doesn't happen");
        return CommandState::Done;
    }

    void OnFrame() override {
        constexpr float Slowest = 0.01f;  // m
        const auto place = encounters->GetEncounterPosition();
        if (!place) return;
        const Vec3 step = (*place - std::exchange(lastPlace, *place)).Flat();
        course = step.Length() > Slowest ? step.Normalized() : Vec3();
        if (!isStaring) return;
        constexpr float Chest = 1.2f;  // m
        const Vec3 seen = *place + Vec3::Up() * Chest;
        cameraManager->FocusOnTarget({.TargetDirection = (seen - cameraManager->GetGameCameraPosition()).Normalized()});
    }
};

}  // namespace Vontra::Zan::Mission::RandomEncounters
