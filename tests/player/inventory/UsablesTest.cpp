#include <doctest/doctest.h>

#include "engine/objects/Scene.h"
#include "tests/player/FakePlayerPresenter.h"
#include "tests/player/inventory/ArmedPlayer.h"

using namespace Vontra;

TEST_CASE("kits help when he asks for them, and by themselves when he needs them") {
    ArmedPlayer he;
    FakePlayerPresenter body(he.test.scene.Create("Body"));
    FakePlayerManager& patient = he.player;
    patient.presenter = &body;
    for (const char* kit : {"Item/SmallMedkit", "Item/Armor", "Item/RepairKit"}) he.storage.SetItemCount(kit, 3);
    he.neighbours.Take();
    IInventoryManager& pockets = he.Begin();
    he.test.Run(0.1f);

    he.Press(InputType::UseMedKit);  // he is well
    CHECK(pockets.GetUsableItemCount("Item/SmallMedkit") == 3);
    patient.hp = 40;
    he.Press(InputType::UseMedKit);
    he.Press(InputType::UseMedKit);
    CHECK(patient.hp == 140);
    CHECK(pockets.GetUsableItemCount("Item/SmallMedkit") == 1);
    CHECK(he.neighbours.Take() == "UseMedKit UseMedKit ");

    patient.hp = 30;
    he.test.Run(0.1f);
    CHECK(patient.hp == 80);
    CHECK_FALSE(pockets.TryToUseUsable("Item/SmallMedkit"));
    pockets.UseExtraUsable("Item/SmallMedkit");
    CHECK(patient.hp == 130);

    SUBCASE("none is wasted while his health is frozen") {
        he.storage.SetItemCount("Item/SmallMedkit", 3);
        patient.isHpFrozen = true;
        patient.hp = 10;
        he.test.Run(0.1f);
        he.Press(InputType::UseMedKit);
        CHECK(pockets.GetUsableItemCount("Item/SmallMedkit") == 3);
    }
    SUBCASE("armour waits for his word") {
        he.test.Run(0.1f);
        CHECK(patient.armor == 0);
        he.Press(InputType::UseArmor);
        CHECK(patient.armor == 50);
    }
    SUBCASE("a repair kit is for the vehicle that he is in") {
        he.Press(InputType::UseRepaitKit);
        CHECK(pockets.GetUsableItemCount("Item/RepairKit") == 3);
        he.neighbours.isDriving = true;
        he.neighbours.vehicleHp = 80;
        he.test.Run(0.1f);
        CHECK(he.neighbours.vehicleHp == 280);
        he.neighbours.vehicleHp = 0;  // a wreck
        he.Press(InputType::UseRepaitKit);
        CHECK(pockets.GetUsableItemCount("Item/RepairKit") == 2);
    }
    SUBCASE("he may forbid them to act by themselves") {
        he.preferences.SaveValue("AutoUseConsumables", false);
        he.neighbours.EndPause();
        he.storage.SetItemCount("Item/SmallMedkit", 1);
        patient.hp = 10;
        he.test.Run(0.1f);
        CHECK(patient.hp == 10);
        he.Press(InputType::UseMedKit);
        CHECK(patient.hp == 60);
    }
}
