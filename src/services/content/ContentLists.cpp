#include "services/content/ContentLists.h"

#include "engine/data/Files.h"

namespace Vontra::Zan::Global::Content {

constexpr auto ToCome = ContentList::ToCome;

const std::vector<ContentList> contentLists{
    {"buffs", "BuffInfo", "Buff"},
    {"clothes", "ClothesInfo", "Clothes"},
    {"currencies", "CurrencyInfo", "Currency"},
    {"items", "ItemInfo", "Item"},
    {"npcs", "NPCInfo", "NPC", ToCome},
    {"statskills", "StatSkillInfo", "StatSkill"},
    {"vehicles", "VehicleInfo", "Vehicle"},
    {"weapons", "WeaponInfo", "Weapon"},
    {"stattypes", "StatTypeInfo", "StatType"},
    {"npcweapons", "NPCWeaponInfo", "NPCWeapon"},
    {"pickups", "PickupInfo", "PickupName"},
    {"radiostations", "RadioStationInfo"},
    {"hitanimations", "HitAnimationInfo"},
    {"shoppreviewanimations", "ShopPreviewAnimationInfo", "ShopPreviewAnim", ToCome},
    {"vehiclecolors", "VehicleColorsInfo", "VehicleColorsName"},
    {"ambients", "LocationAmbient"},
    {"pedestriananimations", "PedestrianAnimationSetInfo", "PedestrianAnimationSet"},
    {"copspawns", "CopSpawnSetInfo", nullptr, ToCome},
    {"districts", "LocationDistricts"},
    {"targetmarks", "TargetMarkInfo", "TargetMarkNames"},
    {"sounds", "SoundInfo", "SoundTypes"},
    {"abilities", "AbilityInfo", "AbilityName"},
    {"collections", "CollectionInfo", "Collection", ToCome},
    {"achievements", "AchievementInfo", nullptr, ToCome},
    {"criminalactions", "CriminalAction", nullptr, ToCome},
    {"statuseffects", "StatusEffectInfo", "StatusEffect"},
    {"bosses", "BossInfo", "Boss"},
    {"areas", "AreaInfo", "Areas"},
    {"buildings", "BuildingInfo", "BuildingName", ToCome},
    {"mascots", "MascotInfo", "Mascots", ToCome},
    {"resources", "ResourceInfo", "ResourceName", ToCome},
    {"places", "PlaceOfInterestInfo"},
    {"discounts", "MarketDiscountsInfo", nullptr, ToCome},
    {"dailytasks", "BaseDailyTaskInfo", "DailyTaskName", ToCome},
    {"garages", "GarageInfo", "GarageSlots"},
    {"mechanics", "MechanicInfo", "Mechanics", ToCome},
    {"marketcutscenes", "MarketPreviewCutsceneInfo", "MarketPreviewItemInfoName", ToCome},
    {"randomencounters", "BaseRandomEncounterInfo", "RandomEncounter", ToCome},
    {"dailyrewards", "RewardWeek", "RewardWeekNames", ToCome},
    {"secretplaces", "SecretPlaceInfo", "SecretPlace"},
    {"camps", "CampInfo", "Camp"},
    {"specialoffers", "SpecialOfferInfo", nullptr, ToCome},
    {"managerconfigs", "ManagerConfigInfo", nullptr, ToCome},
    {"skins", "SkinInfo", "Skin"},
    {"lootboxes", "LootboxInfo", "Lootbox", ToCome},
    {"gachas", "GachaInfo", "Gacha", ToCome},
};

Records ReadContent(const Files& files, Templates& templates) {
    ContentReader reader(templates);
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

}  // namespace Vontra::Zan::Global::Content
