#include <cstdio>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "progression/buildings/BuildingInfo.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Common::Cheat {

/// Lets scripts keep books of all that he has: after `books` each frame in which that has changed writes it down, and
/// so does each half second. Whoever compares them sees what a sudden end has cost him.
class BooksCommand final : public ScriptCommands {
    COMPONENT()

    static constexpr double Heartbeat = 0.5;  // s

    Inject<IDatabaseManager> databaseManager;
    Inject<Global::Storage::IStorageManager> storageManager;
    Inject<IBuildingManager> buildingManager;
    Inject<IPreferenceManager> preferenceManager;

    bool areKept = false;
    std::string last;
    double next = 0;  // s

    void PostResolved() override {
        Add("books", [this](ScriptWords&) { areKept = true; });
    }
    void OnAfterFrame() override {
        const double now = GetTime().UnscaledNow();
        if (!areKept) return;
        std::string all = Look();
        if (all == last && now < next) return;
        char time[32];
        std::snprintf(time, sizeof time, "books %.2f ", now);
        LogInfo(all == last ? time : time + all);
        last = std::move(all);
        next = now + Heartbeat;
    }
    std::string Look() const {
        std::string all = "level " + std::to_string(storageManager->Lvl());
        for (const IInfo* const item : storageManager->GetAllBoughtItems()) {
            all += " " + item->GetName() + " " + std::to_string(storageManager->GetItemCount(item->GetName()));
        }
        for (const BuildingInfo* const building : databaseManager->GetAllInfoByType<BuildingInfo>()) {
            const int level = buildingManager->GetBuildingLevel(building->GetName());
            if (level >= 0) all += " " + building->GetName() + " " + std::to_string(level);
        }
        for (const std::string& quest : preferenceManager->LoadValue("FinishedQuests", std::vector<std::string>())) {
            all += " " + quest + " 1";
        }
        return all;
    }
};

}  // namespace Vontra::Zan::Common::Cheat
