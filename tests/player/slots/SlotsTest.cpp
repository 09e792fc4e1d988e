#include <doctest/doctest.h>

#include "core/collections/OrderedMapIo.h"
#include "market/garages/IGarageManager.h"
#include "movement/ability/AbilityInfo.h"
#include "player/slots/ISlotsManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IInfo.h"
#include "services/items/ClothesInfo.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;

namespace {

struct Garage : Tracked, virtual IGarageManager, virtual IAchievementManager {
    int places = 2, skills = 0;
    int GetMaxVehiclesCountForGarage(const std::string&) const override { return places; }
    std::string GetGarageIcon(const std::string&) const override { return {}; }
    void SendEvent(AchievementType type, float) override { skills += type == AchievementType::FullSkill; }
};

struct Wardrobe {
    FakeDatabaseManager database{R"({
        Cap: {type: "ClothesInfo", occupiedSlots: ["Hat", "Mask"]}, Scarf: {type: "ClothesInfo", occupiedSlots: ["Mask", "Face"]},
        Pistol1: {type: "WeaponInfo", weaponSlot: "Pistol"}, Pistol2: {like: "Pistol1"},
        A: {type: "AbilityInfo", isActiveAbility: true}, B: {like: "A"}, C: {like: "A"}, D: {like: "A"}, P: {type: "AbilityInfo"},
        Skill1: {type: "StatSkillInfo", nextLevelStat: "Skill2"}, Skill2: {like: "Skill1", nextLevelStat: ""},
        Van: {type: "CarInfo", garageSlot: "GarageSlot/Car"}, Bus: {like: "Van"}, Taxi: {like: "Van"},
        Cake: {type: "ItemInfo"}})"};
    Garage garage;
    FakePreferenceManager preferences;
    FakeLoadSceneManager scenes;
    TestContext test{database, garage, preferences, scenes};
};

std::string Names(const auto& items) {
    std::string names;
    for (const auto& item : items) names += item->GetName() + " ";
    return names;
}
std::string Abilities(const ISlotsManager& slots) {
    std::string names;
    for (const auto& each : slots.GetAllEqippedAbilities())
        names += std::to_string(each.slot) + each.ability->GetName() + " ";
    return names;
}

}  // namespace

TEST_CASE_FIXTURE(Wardrobe, "what is put on displaces what is in its way") {
    auto& slots = test.Start<ISlotsManager>();
    const auto news = Hear<SlotsEquipmentEvent>(slots);
    for (const char* item : {"Scarf", "Pistol1", "Cap", "Pistol2"}) slots.EquipItem(item);
    CHECK(Names(slots.GetAllEquippedItems()) == "Cap Pistol2 ");
    CHECK(slots.GetClothInSlot(ClothesSlot::Face) == nullptr);  // the scarf is off as a whole
    CHECK(Names(slots.GetAllEquippedItems("Scarf")) == "Pistol2 Scarf ");
    CHECK(news.all.size() == 4);
    CHECK_THROWS_WITH(slots.EquipItem("Cap"), "Tried to equip unequippable");
    CHECK_THROWS_WITH(slots.EquipItem("Cake"), "Tried to equip unequippable");
    slots.UnequipItem("Cap");
    slots.UnequipItem("Cap");
    CHECK(news.all.size() == 5);
    slots.EquipItem("Skill1");
    slots.EquipItem("Skill2");
    slots.UnequipItem("Skill1");  // one can't forget
    CHECK(slots.IsItemEquipped("Skill1"));
    CHECK(garage.skills == 1);
}

TEST_CASE_FIXTURE(Wardrobe, "abilities have three slots of each kind") {
    auto& slots = test.Start<ISlotsManager>();
    for (const char* ability : {"A", "B", "C", "P", "D"}) slots.EquipItem(ability);
    CHECK(Abilities(slots) == "0B 1C 2D 3P ");
    const auto news = Hear<SlotsEquipmentEvent>(slots);
    slots.EquipAbilityInSlot("B", 2);
    CHECK(Abilities(slots) == "1C 2B 3P ");
    CHECK(news.all.size() == 2);
    CHECK_FALSE(news.all[0].IsEquipped);
}

TEST_CASE_FIXTURE(Wardrobe, "a full garage drops its oldest vehicle, and what is lent isn't the player's") {
    auto& slots = test.Start<ISlotsManager>();
    const auto cars = [&] {
        std::string names;
        for (const std::string& name : slots.GetEquippedVehiclesInSlot("GarageSlot/Car")) names += name + " ";
        return names;
    };
    slots.EquipVehicleInSpecificSlot("Van", "GarageSlot/QuestVehicle");
    CHECK_FALSE(slots.IsItemEquipped("Van"));
    for (const char* car : {"Van", "Bus", "Taxi"}) slots.EquipItem(car);
    CHECK(cars() == "Taxi Bus ");
    garage.places = 3;
    slots.EquipItem("Van");
    CHECK(cars() == "Van Taxi Bus ");
    slots.UnequipItem("Taxi");
    CHECK(cars() == "Van Bus ");
}

TEST_CASE_FIXTURE(Wardrobe, "what the game no longer has is forgotten, and the rest is there again") {
    preferences.SaveValue("EquippedWeapons", std::vector<std::string>{"Blunderbuss", "Pistol1", "Cap"});
    preferences.SaveValue("EquippedClothes", std::vector<std::string>{"Toga", "Scarf"});
    preferences.SaveValue("EquippedAbilities", std::vector<std::string>{"Juggling", "A"});
    auto& slots = test.Start<ISlotsManager>();
    CHECK(Names(slots.GetAllEquippedItems()) == "Scarf Pistol1 A ");
    CHECK(Abilities(slots) == "1A ");
    slots.EquipItem("B");
    slots.EquipItem("P");
    CHECK(Abilities(slots) == "0B 1A 3P ");
}
