/*
 * Keeps the names of equipped items in a set and raises an event for each new one. Queries compare
 * against this set; no method here takes a name out again.
 */
#include <set>
#include <stdexcept>

#include "core/Manager.h"
#include "market/slots/ISlotsManager.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::StandIns {

/// Remembers until the game ends what the player has equipped. Things don't take each other's place yet.
class SlotsManager final : public Component, public virtual ISlotsManager {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    std::set<std::string> equipped;

    void EquipItem(const std::string& itemID) override {
        // Equipping the same item twice throws before the event is raised, so listeners hear of
        // each item once.
        if (!equipped.insert(itemID).second) throw std::runtime_error("Tried to equip unequippable");
        RaiseEvent<SlotsEquipmentEvent>({itemID, true});
    }
    bool IsItemEquipped(const std::string& itemID) const override { return equipped.contains(itemID); }
    std::vector<const IInfo*> GetAllEquippedItems() const override {
        std::vector<const IInfo*> items = databaseManager->GetAllInfoByType<IInfo>();
        // Filters the database's list, so an equipped name unknown to it is missing from the
        // result.
        std::erase_if(items, [this](const IInfo* item) { return !equipped.contains(item->GetName()); });
        return items;
    }
};

}  // namespace Vontra::StandIns
