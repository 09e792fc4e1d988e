#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "core/ScriptCommands.h"
#include "player/manager/IPlayerManager.h"
#include "quests/encounters/IRandomEncountersManager.h"

namespace Vontra::Zan::Mission::RandomEncounters {

/// What scripts can do with encounters:
///     encounter NPCEncounter     begins it, and waits until he, or the car, is in the city
///     encounter near 5           puts the player so many metres before him
///     encounter stare            keeps the view on him from now on; `encounter blink` lets go
///     encounter over 60          waits until it has ended, for at most so many seconds
class EncounterCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IRandomEncountersManager> encounters;
    Inject<IPlayerManager> playerManager;
    Inject<ICameraManager> cameraManager;

    bool hasBegun = false, isStaring = false;
    double patienceEnds = 0;

    void PostResolved() override {
        Add("encounter", [this](ScriptWords& words) {
            const std::string what = words.Text();
            if (what == "near") return ComeNear(words.Number());
            if (what == "over") return WaitForTheEnd(words.Number());
            if (what == "stare" || what == "blink") {
                isStaring = what == "stare";
                return CommandState::Done;
            }
            return Begin(what);
        });
    }
    CommandState Begin(const std::string& name) {
        if (!std::exchange(hasBegun, true)) encounters->BeginEncounter(name);
        if (!encounters->GetEncounterPosition()) return CommandState::Waiting;
        hasBegun = false;
        return CommandState::Done;
    }
    Vec3 Place() const {
        const auto place = encounters->GetEncounterPosition();
        if (!place) throw ScriptError("nobody is there");
        return *place;
    }
    CommandState ComeNear(float distance) {
        const Vec3 place = Place();
        const Vec3 way = (playerManager->GetPlayerPosition() - place).Flat().Normalized();
        playerManager->TeleportPlayer(place + way * distance, Quat::Look(-way), true);
        cameraManager->FocusOnTarget({.TargetDirection = -way});
        return CommandState::Done;
    }
    CommandState WaitForTheEnd(float seconds) {
        if (patienceEnds == 0) patienceEnds = GetTime().Now() + seconds;
        if (encounters->IsEncounterRunning() && GetTime().Now() < patienceEnds) return CommandState::Waiting;
        patienceEnds = 0;
        if (encounters->IsEncounterRunning()) throw ScriptError("it goes on");
        return CommandState::Done;
    }

    void OnFrame() override {
        const auto place = encounters->GetEncounterPosition();
        if (!isStaring || !place) return;
        constexpr float chest = 1.2f;  // m
        const Vec3 seen = *place + Vec3::Up() * chest;
        cameraManager->FocusOnTarget({.TargetDirection = (seen - cameraManager->GetGameCameraPosition()).Normalized()});
    }
};

}  // namespace Vontra::Zan::Mission::RandomEncounters
