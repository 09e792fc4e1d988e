#include <doctest/doctest.h>

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/objects/Search.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "market/preview/MarketCutSceneController.h"
#include "player/presenters/PlayerModelHelper.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ShopItemInfo.h"
#include "services/uicamera/IUICameraManager.h"
#include "tests/Game.h"

using namespace Vontra;
using Zan::Mission::Player::PlayerModelHelper;

namespace {

struct Shops : Game {
    IMarketModelPreviewManager& preview = Get<IMarketModelPreviewManager>();
    IUICameraManager& camera = Get<IUICameraManager>();

    const ShopItemInfo* Item(const char* name) { return &Get<IDatabaseManager>().GetInfo<ShopItemInfo>(name); }
    /// The one that is there; empty: none is.
    std::string Shown() {
        const auto* const shop = FindComponentAnywhere<MarketCutSceneController>(world, Inactive::Included);
        if (!shop) return "";
        const std::string& name = shop->Owner().Name();  // "GhettoHome(Clone)"
        return name.substr(0, name.find('('));
    }
    Object& Figure() { return FindComponentAnywhere<ShopMannequin>(world, Inactive::Included)->Owner(); }
    bool IsMannequinIn(const std::string& place) { return Figure().Path().find(place) != std::string::npos; }
};

}  // namespace

TEST_CASE_FIXTURE(Shops, "the last shop that was asked for comes, with him in it, and goes without him") {
    LogCapture log;
    preview.StopShow();
    const Vec3 street = camera.GetCameraPosition();
    preview.StartPreview("Mascot/Clothes");
    preview.StartPreview("Mascot/Lab");
    preview.StartPreview("Mascot/Armory");
    Run(0.2f);
    CHECK(Shown() == "GhettoHome");
    CHECK(IsMannequinIn("GhettoHome"));
    CHECK(Distance(camera.GetCameraPosition(), street) > 500);

    preview.ItemPreview(Item("Vehicle/CarSmall/1"));  // waits for its garage
    Run(0.2f);
    CHECK(Shown() == "GhettoGarage1");
    preview.ResetMannequin();
    CHECK(Shown() == "GhettoGarage1");

    preview.StartPreview("Mascot/Gym");
    preview.ItemPreview(Item("Weapon/Pistol/Pistol1"));
    preview.StopShow();  // before any of it has come
    Run(0.2f);
    CHECK(Shown() == "");
    CHECK(IsMannequinIn("MenuStage/"));
    CHECK(Distance(camera.GetCameraPosition(), street) < 0.01f);
    for (const std::string& line : log.Take()) FAIL_CHECK(line);
}

TEST_CASE_FIXTURE(Shops, "he tries out what he looks at: a gun stays at his shoulder, a bat is swung once") {
    const struct {
        const char* weapon;
        bool isHeldOut;
    } cases[] = {{"Weapon/Pistol/Pistol1", true},    {"Weapon/Melee/Melee1", false},
                 {"Weapon/Heavy/MachineGun1", true}, {"Weapon/Melee/Melee4", false},
                 {"Weapon/Shotgun/Shotgun1", true},  {"Weapon/Devices/AerostatGun", true}};
    const Animator& animator = *FindComponent<Animator>(Figure());
    for (const auto& each : cases) {
        CAPTURE(each.weapon);
        preview.ItemPreview(Item(each.weapon));
        Run(0.6f);
        CHECK(FindComponentBelow<ModelView>(FindComponent<PlayerModelHelper>(Figure())->WeaponPlaceholder()));
        CHECK(animator.State().name != "Idle");
        Run(3);
        CHECK((animator.State().name != "Idle") == each.isHeldOut);
    }
}
