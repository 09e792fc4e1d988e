#include <doctest/doctest.h>

#include <optional>

#include "core/container/SceneContext.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "player/manager/IPlayerManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/Game.h"
#include "ui/map/AreaBuildingSummary.h"
#include "ui/map/IMapUIController.h"
#include "ui/map/PlaceOfInterestMapInfo.h"
#include "world/area/IAreaManager.h"
#include "world/map/IMapManager.h"
#include "world/map/IMapMarkOwner.h"
#include "world/map/MapLens.h"

using namespace Vontra;
using doctest::Approx;

namespace {

/// The city, with its small map in view.
struct City : Game {
    IMapManager& map = Get<IMapManager>();
    ICanvasManager& canvases = Get<ICanvasManager>();
    ScreenProbe screen{world};

    City() {
        Get<IGameModeManager>().RunGameMode("GlobalGame");
        canvases.OpenSceneView();
        Run(1);
    }
    void Mark(int id, MapIconType type, Vec3 place, IMapMarkOwner* owner = nullptr) {
        map.SetMapIcon(id, type, place, {}, MapIconTemplateType::Common, owner);
    }
    void Press(Key key) {
        world.Get<engine::Input>().Push({.kind = InputEvent::Kind::KeyDown, .key = key});
        world.Get<engine::Input>().Push({.kind = InputEvent::Kind::KeyUp, .key = key});
        Run(0.1f);
    }
    void OpenMap() {
        Press(Key::M);
        Run(0.5f);
    }
    std::vector<int> PressedAt(Vec3 place) const {
        std::vector<OutMapIconInfo> marks;
        map.GetPressedMarks(place, marks);
        std::vector<int> ids;
        for (const OutMapIconInfo& mark : marks) ids.push_back(mark.ID);
        return ids;
    }
};

/// Sells newspapers.
struct Kiosk final : Tracked, IMapMarkOwner {
    std::vector<int> clicked;
    std::unique_ptr<IBaseMapInfo> GetMapInfo(int id) override {
        auto info = std::make_unique<PlaceOfInterestMapInfo>();
        info->Name = "Kiosk " + std::to_string(id);
        return info;
    }
    void MapIconClicked(int id) override { clicked.push_back(id); }
};

}  // namespace

TEST_CASE_FIXTURE(City, "who isn't reported any more vanishes from the map; places stay as long as their location") {
    Mark(9001, MapIconType::RedDot, {50, 0, 0});
    Mark(9002, MapIconType::HospitalPlace, {60, 0, 0});
    Run(0.3f);
    CHECK(map.IsHaveMapIconForID(9001));
    Run(0.4f);
    CHECK(!map.IsHaveMapIconForID(9001));
    CHECK(map.GetMapIconTypeByID(9002) == MapIconType::HospitalPlace);
    CHECK_THROWS_WITH(Mark(9003, MapIconType::None, {}), "Not found map sprite for type 'None'.");

    Get<IGameModeManager>().RunGameMode(GameModeType::None);  // nobody looks at a map there
    Run(1);
    Mark(9004, MapIconType::RedDot, {50, 0, 0});
    Run(0.7f);
    CHECK(!map.IsHaveMapIconForID(9004));
}

TEST_CASE_FIXTURE(City, "who hides a kind of mark twice shows it twice; what is hidden can't be clicked") {
    Kiosk kiosk;
    Mark(9001, MapIconType::MetroStation, {50, 0, 0}, &kiosk);
    Mark(9002, MapIconType::EnemyCamp, {50, 0, 0}, &kiosk);
    OpenMap();
    const Vec3 place(50, 0, 4);
    CHECK(PressedAt(place) == std::vector{9001, 9002});
    map.HideIcons({MapIconType::MetroStation});
    map.HideIcons({MapIconType::MetroStation});
    map.ShowIcons({MapIconType::MetroStation});
    CHECK(PressedAt(place) == std::vector{9002});
    map.ShowIcons({MapIconType::MetroStation});
    CHECK(PressedAt(place).size() == 2);
}

TEST_CASE_FIXTURE(City, "whoever sets a mark answers for it, and what has no owner can't be clicked") {
    std::optional<Kiosk> kiosk(std::in_place);
    OpenMap();
    const Vec3 place(50, 0, 4);
    Mark(9001, MapIconType::RedDot, place);
    Run(0.1f);
    CHECK(PressedAt(place).empty());
    Mark(9001, MapIconType::RedDot, place, &*kiosk);
    CHECK(PressedAt(place) == std::vector{9001});
    Get<IMapUIController>().SelectMark(9001);
    Run(0.1f);
    CHECK(kiosk->clicked == std::vector{9001});
    CHECK(screen.Text("Place/Head/Title") == "Kiosk 9001");
    kiosk.reset();
    Get<IMapUIController>().RefreshLastMapInfo();
    CHECK(PressedAt(place).empty());
}

TEST_CASE_FIXTURE(City, "a click marks a place, the next one takes the mark back, and whoever arrives needs none") {
    OpenMap();
    screen.Press(0, {900, 500});
    screen.Release(0, {900, 500});
    Run(0.3f);
    CHECK(map.IsHaveUserMark());
    CHECK(screen.IsShown("Map"));
    screen.Press(0, {300, 200});
    screen.Release(0, {300, 200});
    Run(0.3f);
    CHECK(!map.IsHaveUserMark());
    Press(Key::M);
    CHECK(screen.IsShown("SmallMap"));
    const Vec3 player = SceneContext::Instance(world).GetBean<IPlayerManager>().GetPlayerPosition();
    map.SetUserMark(player + Vec3(60, 0, 0));
    Run(0.1f);
    CHECK(map.IsHaveUserMark());
    map.SetUserMark(player + Vec3(40, 0, 0));
    Run(0.1f);
    CHECK(!map.IsHaveUserMark());
}

TEST_CASE_FIXTURE(City, "the card of an area says whose it is, and what he can do about that") {
    auto& areas = SceneContext::Instance(world).GetBean<IAreaManager>();
    auto& screens = Get<IMapUIController>();  // it opens the map
    const auto card = [&](const std::string& area) {
        screens.SelectMark(areas.GetAreaID(area));
        Run(0.1f);
        std::string shown;
        for (const char* const part : {"Held", "Contested", "Falling", "Own"}) {
            if (screen.IsShown("Area/" + std::string(part))) shown += part;
        }
        return shown;
    };
    CHECK(card("Beach") == "Held");
    CHECK(card("Home") == "Own");
    areas.ChangeAreaReputation("Ghetto", 70);
    CHECK(card("Ghetto") == "Contested");
    CHECK(screen.Text("Contested/Name/Reputation") == "70 / 1400");
    areas.LightGreenAreaUnlock("Ghetto");
    screens.RefreshLastMapInfo();
    CHECK(card("Ghetto") == "Falling");
    screen.Click("InfoPanels/Cards/Close");
    Run(0.1f);
    CHECK_FALSE(screen.IsShown("InfoPanels"));
}

TEST_CASE("what the buildings of an area give is added up, garages by their picture") {
    using Zan::Global::Buildings::BuildingType;
    AreaBuildingInfo shop{.BuildingType = BuildingType::Property, .IncomeReady = true, .Income = 30};
    AreaBuildingInfo club{.BuildingType = BuildingType::Property, .Income = 50};
    AreaBuildingInfo home{.BuildingType = BuildingType::Mechanic, .GarageSlotInfos = {{"a", "icons/car", 2}}};
    AreaBuildingInfo port{.BuildingType = BuildingType::Mechanic,
                          .GarageSlotInfos = {{"b", "icons/plane", 1}, {"c", "icons/car", 3}}};
    const AreaBuildingSummary summary({home, shop, port, club});
    CHECK(summary.TotalIncome == 80);
    CHECK(summary.AvailableIncome == 30);
    CHECK(summary.Properties.size() == 2);
    REQUIRE(summary.GarageSlots.size() == 2);
    CHECK(summary.GarageSlots[0].SlotName.empty());
    CHECK(summary.GarageSlots[0].SlotNumber == 5);
    CHECK(summary.GarageSlots[1].SlotName == "b");
}

TEST_CASE_FIXTURE(City, "the map comes nearer as it opens, and goes where the finger drags it") {
    OpenMap();
    const float range = map.GetOrthoSize();
    CHECK(range == Approx(520));
    const Vec3 before = map.GetCameraPosition();
    screen.Press(0, {660, 360});
    Run(0.1f);
    screen.Move(0, {560, 360});
    Run(0.1f);
    CHECK(map.GetCameraPosition().x - before.x == Approx(100 * 2 * range / 720).epsilon(0.02));
    screen.Release(0, {560, 360});
    Run(2);
    const Vec3 rest = map.GetCameraPosition();
    Run(1);
    CHECK(map.GetCameraPosition() == rest);
}

TEST_CASE("the view zooms between its limits, stays on the map and glides on when it is let go") {
    MapLens lens;
    lens.Focus({.range = 260, .canScroll = true, .canZoom = true, .startsFarAway = true}, true, 10);
    CHECK(lens.Range() == Approx(1500));
    lens.ComeNearer(10.3);
    CHECK(lens.Range() == Approx(520));

    lens.SetZoom(-5000);
    lens.ApplyZoom();
    CHECK(lens.Range() == Approx(450));
    CHECK(lens.PossibleZoom(-10) == 0);
    lens.SetZoom(0);

    lens.SetPressed(true);
    lens.SetHorizontalScroll(400);
    for (int i = 0; i < 10; ++i) lens.ApplyScroll({}, {}, 3000, 11);
    CHECK(lens.Scroll().x == Approx(1200));  // half of the view would leave the map
    lens.SetHorizontalScroll(-20);
    lens.ApplyScroll({}, {}, 3000, 11);
    lens.SetPressed(false);
    const float released = lens.Scroll().x;
    for (double now = 11; now < 13; now += 0.02) lens.ApplyScroll({}, {}, 3000, now);
    CHECK(lens.Scroll().x < released - 40);
    const float rest = lens.Scroll().x;
    lens.ApplyScroll({}, {}, 3000, 20);
    CHECK(lens.Scroll().x == rest);

    lens.StartCentring({300, 0, 100}, 20);
    lens.SetHorizontalScroll(-1);  // doesn't end it
    for (double now = 20; now < 21.1; now += 0.02) lens.Centrize({}, now);
    CHECK(lens.Scroll() == Vec3(300, 0, 100));
}
