#include <doctest/doctest.h>

#include "market/garages/GarageInfo.h"
#include "market/garages/IGarageManager.h"
#include "player/slots/ISlotsManager.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/MenuVisit.h"
#include "tests/engine/platform/TestFolder.h"
#include "world/area/AreaContainer.h"

using namespace Vontra;

TEST_CASE("who has got on without the kit of the tutorial gets only what he lacks of it, and loses nothing") {
    const TestFolder saves;
    constexpr const char* Home = "Mechanic/StartPlayerHome";
    std::vector<std::string> cars;
    VisitMenu(saves.path, [&](BindoraContext& game) {
        auto& storage = game.GetBean<IStorageManager>();
        auto& slots = game.GetBean<ISlotsManager>();
        auto& preferences = game.GetBean<IPreferenceManager>();
        game.GetBean<IBuildingManager>().SetBuildingLevel(Home, 1);
        const int room = game.GetBean<IGarageManager>().GetMaxVehiclesCountForGarage(GarageName::Car);
        const char* const owned[] = {"Vehicle/CarSmall/1", "Vehicle/CarSmall/2", "Vehicle/CarSmall/3",
                                     "Vehicle/CarMedium/1", "Vehicle/CarMedium/2"};
        for (int i = 0; i < std::min(room, 5); ++i) {
            storage.SetItemCount(owned[i], 1);
            slots.EquipItem(owned[i]);
        }
        cars = slots.GetEquippedVehiclesInSlot(GarageName::Car);
        REQUIRE(!cars.empty());
        AreaContainer ghetto;
        ghetto.Area = "Ghetto";
        ghetto.State = AreaState::Green;
        ghetto.CurrentReputationValue = 700;
        preferences.SaveValue("Ghetto", ghetto);
        preferences.SaveValue("TutorialIsPassedKey", true);
        storage.SetItemCount(Currencies::Money, 50000, Saving::AtOnce);
    });
    VisitMenu(saves.path, [&](BindoraContext& game) {
        auto& storage = game.GetBean<IStorageManager>();
        CHECK(storage.Money() == 50000);
        CHECK(storage.IsItemBought("Ability/Kick"));
        CHECK(storage.IsItemBought("Vehicle/CarSmall/4"));
        CHECK(game.GetBean<IBuildingManager>().GetBuildingLevel(Home) == 1);
        CHECK(game.GetBean<ISlotsManager>().GetEquippedVehiclesInSlot(GarageName::Car) == cars);
        const auto ghetto = game.GetBean<IPreferenceManager>().LoadValue<AreaContainer>("Ghetto");
        REQUIRE(ghetto);
        CHECK(ghetto->State == AreaState::Green);
        CHECK(ghetto->CurrentReputationValue == 700);
    });
}
