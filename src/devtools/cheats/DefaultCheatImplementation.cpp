#include "devtools/cheats/DefaultCheatImplementation.h"

#include <algorithm>

#include "market/mechanics/MechanicInfo.h"
#include "quests/questmanager/QuestLoss.h"
#include "world/area/AreaInfo.h"

namespace Vontra::Zan::Common::Cheat {

namespace {

std::vector<std::string> AllAreas() {
    std::vector<std::string> areas = AreaNames::keyTable.Keys();
    std::erase(areas, AreaNames::None);
    return areas;
}

}  // namespace

// What he has

void DefaultCheatImplementation::GiveMoney(int amount) { storageManager->ChangeItemCount(Currencies::Money, amount); }
void DefaultCheatImplementation::GiveGems(int amount) { storageManager->ChangeItemCount(Currencies::Gems, amount); }
void DefaultCheatImplementation::GiveSP(int amount) {
    if (playerManager) storageManager->ChangeItemCount(Currencies::SkillPoints, amount);
}
void DefaultCheatImplementation::AddLevelToAllMechanics() {
    for (const MechanicInfo* const each : databaseManager->GetAllInfoByType<MechanicInfo>()) {
        mechanicsManager->IncreaseMechanicLevel(each->GetName());
    }
}

// What he can do

void DefaultCheatImplementation::FreezeHp(bool isFreeze) {
    if (playerManager) playerManager->FreezeHp(isFreeze);
}
void DefaultCheatImplementation::FreezeStamina(bool isFreeze) {
    if (playerManager) playerManager->FreezeStamina(isFreeze);
}
void DefaultCheatImplementation::ToggleInfinityAmmo(bool status) {
    if (inventoryManager) inventoryManager->ToggleInfinityAmmo(status);
}

// Where he is

std::optional<Vec3> DefaultCheatImplementation::FindGround(Vec3 position) const {
    const Ray down{{position.x, VeryHighYValue, position.z}, -Vec3::Up()};
    const auto hit = physics->Raycast(down, 2 * VeryHighYValue, {teleportLayerMask, Triggers::Ignored});
    return hit ? std::optional(hit->point) : std::nullopt;
}
void DefaultCheatImplementation::Teleport(Vec3 position) {
    landing = {};
    if (!playerManager) return;
    const Vec3 street(position.x, 0, position.z);
    landing = FindGround(position);
    if (landing) {
        playerManager->TeleportPlayer(*landing, {}, true);
    } else if (locationLimiterManager->ComesWithPlayer(street) && playerManager->TeleportPlayer(street, {}, true)) {
        landing = street - Vec3::Up() * VeryHighYValue;  // whatever comes is higher
    }
}
void DefaultCheatImplementation::LandAgain() {
    constexpr float Strayed = 3, Higher = 0.5f;  // m
    if (!playerManager || !landing) return;
    const std::optional<Vec3> ground = FindGround(*landing);
    const bool isStillThere = Distance(playerManager->GetPlayerPosition().Flat(), landing->Flat()) < Strayed;
    if (isStillThere && ground && ground->y > landing->y + Higher) Teleport(*landing);
}

// What he is told to do

void DefaultCheatImplementation::CompleteQuest() {
    if (questManager) questManager->CompleteCurrentQuest();
}
void DefaultCheatImplementation::FailQuest() {
    if (questManager) questManager->FailCurrentQuest(QuestLoss::Other);
}

// Who is after him

void DefaultCheatImplementation::ResetCriminalPoints() {
    if (policeManager) policeManager->ResetCriminalPoints();
}
void DefaultCheatImplementation::AddCriminalPoints() {
    if (!policeManager || policeManager->IsCriminalPointsFreezed()) return;
    const int start = policeManager->CurrentCriminalStars();
    int before = -1;
    while (policeManager->CurrentCriminalStars() == start && start < policeManager->MaxCriminalStars()) {
        const int points = policeManager->CurrentCriminalPoints();
        if (points == before) return;  // nobody minds
        before = points;
        policeManager->PlayerCreateCriminal(Criminal::KillCar, -1, playerManager->GetPlayerPosition());
    }
}

// What is his

std::optional<std::string> DefaultCheatImplementation::FindGrayArea() const {
    if (!areaManager) return {};
    for (const std::string& area : AllAreas()) {
        if (areaManager->GetAreaState(area) == AreaState::Gray) return area;
    }
    return {};
}
void DefaultCheatImplementation::ClaimAllAreas() {
    if (!areaManager) return;
    for (const std::string& area : AllAreas()) areaManager->SetAreaState(area, AreaState::Green);
}
void DefaultCheatImplementation::ClaimOneArea() {
    const std::optional<std::string> area = FindGrayArea();
    if (!area) return;
    areaManager->SetAreaState(*area, AreaState::Green);
    for (const std::string& next : areaManager->GetAreaInfoByName(*area).linkedAreas) {
        if (next != AreaNames::None) areaManager->SetAreaState(next, AreaState::Gray);
    }
}
void DefaultCheatImplementation::GiveReputation(int amount) {
    if (const std::optional<std::string> area = FindGrayArea()) areaManager->ChangeAreaReputation(*area, amount);
}

void DefaultCheatImplementation::OpenConsole() { consoleManager->OpenConsole(); }
void DefaultCheatImplementation::ToggleGUIConsoleButton(bool state) { consoleManager->ToggleGUIConsoleButton(state); }

}  // namespace Vontra::Zan::Common::Cheat
