#include "services/content/ContentLists.h"

#include <unordered_map>

#include "engine/data/Files.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::Content {

constexpr auto Partly = ContentList::Partly;

const std::vector<ContentList> contentLists{
    {"buffs", "BuffInfo", "Buff"},
    {"clothes", "ClothesInfo", "Clothes"},
    {"currencies", "CurrencyInfo", "Currency"},
    {"items", "ItemInfo", "Item"},
    {"npcs", "NPCInfo", "NPC", Partly},
    {"statskills", "StatSkillInfo", "StatSkill"},
    {"vehicles", "VehicleInfo", "Vehicle"},
    {"weapons", "WeaponInfo", "Weapon"},
    {"stattypes", "StatTypeInfo", "StatType"},
    {"npcweapons", "NPCWeaponInfo", "NPCWeapon"},
    {"pickups", "PickupInfo", "PickupName"},
    {"radiostations", "RadioStationInfo"},
    {"hitanimations", "HitAnimationInfo"},
    {"shoppreviewanimations", "ShopPreviewAnimationInfo", "ShopPreviewAnim"},
    {"vehiclecolors", "VehicleColorsInfo", "VehicleColorsName"},
    {"ambients", "LocationAmbient"},
    {"pedestriananimations", "PedestrianAnimationSetInfo", "PedestrianAnimationSet"},
    {"copspawns", "CopSpawnSetInfo"},
    {"districts", "LocationDistricts"},
    {"targetmarks", "TargetMarkInfo", "TargetMarkNames"},
    {"sounds", "SoundInfo", "SoundTypes"},
    {"abilities", "AbilityInfo", "AbilityName"},
    {"collections", "CollectionInfo", "Collection"},
    {"achievements", "AchievementInfo"},
    {"criminalactions", "CriminalAction"},
    {"statuseffects", "StatusEffectInfo", "StatusEffect"},
    {"bosses", "BossInfo", "Boss"},
    {"areas", "AreaInfo", "Areas"},
    {"buildings", "BuildingInfo", "BuildingName"},
    {"mascots", "MascotInfo", "Mascots"},
    {"resources", "ResourceInfo", "ResourceName", Partly},
    {"places", "PlaceOfInterestInfo"},
    {"discounts", "MarketDiscountsInfo"},
    {"dailytasks", "BaseDailyTaskInfo", "DailyTaskName", Partly},
    {"garages", "GarageInfo", "GarageSlots"},
    {"mechanics", "MechanicInfo", "Mechanics"},
    {"marketcutscenes", "MarketPreviewCutsceneInfo", "MarketPreviewItemInfoName"},
    {"randomencounters", "BaseRandomEncounterInfo", "RandomEncounter"},
    {"dailyrewards", "RewardWeek", "RewardWeekNames"},
    {"secretplaces", "SecretPlaceInfo", "SecretPlace"},
    {"camps", "CampInfo", "Camp"},
    {"specialoffers", "SpecialOfferInfo"},
    {"managerconfigs", "ManagerConfigInfo"},
    {"skins", "SkinInfo", "Skin"},
    {"lootboxes", "LootboxInfo", "Lootbox"},
    {"gachas", "GachaInfo", "Gacha"},
};

namespace {

/// Records among themselves, without a game.
class Catalogue final : public virtual IDatabaseManager {
public:
    explicit Catalogue(const Records& records) {
        for (const auto& record : records) {
            all.push_back(record.get());
            byName.emplace(record->GetName(), record.get());
        }
    }

private:
    const IInfo* Find(std::string_view infoName) const override {
        const auto found = byName.find(infoName);
        return found == byName.end() ? nullptr : found->second;
    }
    const std::vector<const IInfo*>& All() const override { return all; }

    std::vector<const IInfo*> all;
    std::unordered_map<std::string_view, const IInfo*> byName;
};

std::string ComplaintOf(const IInfo& record, const Catalogue& others) {
    try {
        return record.Complaint(others);
    } catch (const std::exception& error) {
        return error.what();  // it has asked for one that isn't there
    }
}

Records ReadAll(ContentReader& reader, const Files& files) {
    for (const ContentList& list : contentLists) {
        const std::string folder = std::string("content/") + list.folder;
        for (const std::string& name : files.List(folder)) {
            const std::string file = folder + "/" + name + ".json5";
            try {
                reader.Add(file, files.Read(file), Class::Find(list.record), list.keys);
            } catch (const DataError& error) {
                reader.AddMistake(error.what());
            }
        }
    }
    return reader.Finish();
}

}  // namespace

Records ReadContent(const Files& files, Templates& templates) {
    ContentReader reader(templates);
    return ReadAll(reader, files);
}

Records CheckRecords(const Files& files, Templates& templates, std::vector<std::string>& complaints) {
    ContentReader reader(templates);
    Records records = ReadAll(reader, files);
    const Catalogue catalogue(records);
    for (const auto& record : records) {
        const std::string complaint = ComplaintOf(*record, catalogue);
        if (!complaint.empty())
            complaints.push_back(reader.PlaceOf(*record) + ": " + record->GetName() + ": " + complaint);
    }
    return records;
}

}  // namespace Vontra::Zan::Global::Content
