// What the player sees while he plays, and what that costs: bench/run hud [FOLDER [WIDTH HEIGHT [LANGUAGE [SKY]]]]
// With a folder it takes pictures of that, and then of every screen: bench/run hud /tmp/hud 1920 1080 De Night
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Search.h"
#include "engine/render/sky/SkyView.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/WidgetPainter.h"
#include "engine/window/Photographer.h"
#include "npc/brawl/BrawlInfoForView.h"
#include "npc/police/IPoliceManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/panelmanager/IView.h"
#include "services/storage/IStorageManager.h"
#include "tests/NewcomerFolder.h"
#include "ui/hud/EnteringDistrictInfo.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/hud/IDefaultUIController.h"
#include "ui/hud/IDefaultView.h"
#include "ui/hud/OfferToPlayer.h"
#include "ui/hud/vehicles/IAirView.h"
#include "ui/hud/vehicles/ICarView.h"
#include "ui/map/IMapUIController.h"
#include "world/area/IAreaManager.h"

using namespace Vontra;

namespace {

class Studio {
public:
    Studio(int width, int height, bool takesPictures)
        : app(OptionsFor(saves.path, width, height, takesPictures)), world(app.GetWorld()) {
        world.GetScenes().Load("Menu", LoadMode::Single);
        Run(1);
        Menu<IGameModeManager>().RunGameMode("GlobalGame");
        Menu<ICanvasManager>().OpenSceneView();
        Run(11);  // the hint about keys has gone
    }

    template <class T>
    T& Menu() {
        return GlobalContext::Instance(world).GetBean<T>();
    }
    template <class T>
    T& Mission() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) world.RunFrame(0.02f);
    }
    void Hold(Key key, bool isDown) {
        world.Get<Input>().Push({.kind = isDown ? InputEvent::Kind::KeyDown : InputEvent::Kind::KeyUp, .key = key});
    }
    void Shoot(const std::string& file) {
        bool isDone = false;
        world.Get<Photographer>().TakePicture([&](const Picture& taken) {
            taken.WritePng(file);
            isDone = true;
        });
        while (!isDone) Run(0.02f);
    }
    void SetSky(const std::string& name) {
        const Asset<Sky> sky = world.GetAssets().Get<Sky>(name);
        for (Scene* const scene : world.GetScenes().All()) {
            for (Object* const root : scene->Roots()) {
                ForEachComponent<SkyView>(*root, Inactive::Included, [&](SkyView& view) { view.SetSky(sky); });
            }
        }
    }

    void Notify(const std::string& icon, const std::string& text, const char* button) {
        GameNotificationParametrs notice(
            icon, text, [] {}, EventContextType::Scene, {}, 1);
        notice.ViewParams.HasButton = button;
        notice.ViewParams.CanSwipeRemove = !button;
        if (button) notice.ViewParams.ButtonText = button;
        Menu<IGameNotificationsManager>().RegisterGameNotification(notice);
    }
    void Arm() {
        auto& storage = Menu<Zan::Global::Storage::IStorageManager>();
        storage.GiveReward({.RewardName = "Weapon/Rifle/Rifle1", .Count = 1});
        Mission<IInventoryManager>().SwitchWeapon(true);
    }
    void Fill() {
        Notify("icons/med", "LowHealthNotificationText", "BUY");
        Notify("icons/ammo", "LowAmmonNotificationKey", "BUY");
        Notify("icons/tick", "Hint clear its camps", nullptr);
        Notify("icons/flag", "Hint fight its gang", "VIEW");
    }

    NewcomerFolder saves;
    App app;
    World& world;

private:
    static Options OptionsFor(const std::string& folder, int width, int height, bool takesPictures) {
        const std::string script = folder + "/film.play";
        if (takesPictures) std::ofstream(script) << "picture start\n";  // without it nothing is drawn
        return {.headless = true,
                .seed = 1,
                .script = takesPictures ? script : "",
                .saves = folder,
                .pictures = folder,
                .width = width,
                .height = height};
    }
};

/// Offers come unasked.
void CloseWindows(const BindoraContext& context) {
    for (IView* const view : context.GetBeans<IView>()) {
        const bool isWindow = view->GetViewType() == ViewType::PopUp && view->IsOverlapFocus();
        if (view->IsActive() && isWindow) view->Close();
    }
}

void TakePictures(Studio& studio, const std::string& folder) {
    const auto shoot = [&](const char* name) { studio.Shoot(folder + "/" + name + ".png"); };
    auto& hud = studio.Mission<ICommonGameUIController>();
    auto& player = studio.Mission<IPlayerManager>();
    shoot("1-foot");

    studio.Arm();
    studio.Run(1);
    studio.Hold(Key::MouseRight, true);
    studio.Run(1);
    hud.CreateInGameMessage("+40", MessageType::Experience, "icons/star");
    hud.CreateInGameMessage("+250", MessageType::Money, "icons/cash");
    hud.ShowNumericalValues(1250, 250, MessageType::Money, "icons/cash", 0);
    studio.Run(1.1f);
    studio.Mission<IDefaultUIController>().ActivateHitMark(true);
    shoot("2-aiming");
    studio.Hold(Key::MouseRight, false);

    player.Hit(player.GetPlayerID(), -1, player.GetPlayerHP() * 0.8f, DamageType::Bullet, {}, Vec3::Forward(), {});
    hud.EmitUIBlood();
    hud.EmitUIBlood();
    studio.Run(0.5f);
    shoot("3-wounded");

    studio.Fill();
    studio.Run(1);
    shoot("4-notices");
    hud.EnableBrawlPanel(true);
    hud.ChangeBrawlScore({1250, 4800, "icons/cash", 180, "icons/flag", 2, 10});
    hud.SetBossHealthSlider(true, 60, 100);
    hud.SetQuestZoneTimer(12);
    hud.DoOfferToPlayer({.Icon = "icons/car",
                         .Description = "Three laps round the harbour. Bring something fast.",
                         .Name = "Night sprint",
                         .BestStars = 1});
    studio.Run(1);
    shoot("5-busy");
    hud.EnableBrawlPanel(false);
    hud.SetBossHealthSlider(false, 0, 1);
    hud.SetQuestZoneTimer(-1);
    hud.CloseOffer();

    EnteringDistrictInfo district{.DistrictName = "The Hill", .DistrictIcon = "icons/skull"};
    district.AreaState = Zan::Mission::Area::AreaState::Gray;
    district.AreaColor = Color::Hex(0xb18cff);
    district.CurrentReputation = 3;
    district.MaxReputation = 10;
    district.AreaReputationProgress = 0.3f;
    hud.OpenEnteringDistrictPanel(district, 3);
    studio.Mission<ICommonGameView>().OpenPhonePanel("", "Uncle Boris");
    studio.Run(0.5f);
    shoot("6-district");
    studio.Mission<ICommonGameView>().ClosePhonePanel();
    studio.Run(3);

    studio.Mission<ICarView>().MainShootButtonToggle(true);
    studio.Mission<ICarView>().Open();
    studio.Run(0.5f);
    shoot("7-car");
    auto& air = studio.Mission<IAirView>();
    air.CrossHairToggle(true);
    air.MainShootButtonToggle(true);
    air.SecondShootButtonToggle(true);
    air.Open();
    studio.Run(0.5f);
    shoot("8-helicopter");
    studio.Mission<IDefaultView>().Open();
    player.CallDie();
    studio.Run(1);
    shoot("9-dead");
    studio.Run(7);

    auto& areas = studio.Mission<IAreaManager>();
    areas.LightGreenAreaUnlock("Ghetto");
    studio.Run(1.5f);
    studio.Menu<IMapUIController>().SelectMark(areas.GetAreaID("Ghetto"));
    studio.Run(1.5f);
    shoot("10-area");
    studio.Menu<ICanvasManager>().OpenSceneView();
    studio.Run(2);
    CloseWindows(SceneContext::Instance(studio.world));

    studio.Mission<IPoliceManager>().ChangeCriminalPoints(450);
    studio.Run(1);
    shoot("11-wanted");
    studio.Mission<IPoliceManager>().ResetCriminalPoints();
    player.TeleportPlayer({60, -0.5f, -520}, {}, true);
    studio.Run(4);
    shoot("12-swimming");
}

/// Those of the mission and then those of the menu, of someone who has earned a little.
void TakePicturesOfScreens(Studio& studio, const std::string& folder) {
    for (const char* const reward :
         {"Currency/Money", "Currency/Gems", "Vehicle/CarSmall/1", "Weapon/Pistol/Pistol1"}) {
        const bool isCurrency = std::string_view(reward).starts_with("Currency");
        studio.Menu<IStorageManager>().GiveReward({.RewardName = reward, .Count = isCurrency ? 12500 : 1});
    }
    const BindoraContext &mission = SceneContext::Instance(studio.world), &menu = GlobalContext::Instance(studio.world);
    for (const BindoraContext* const context : {&mission, &menu}) {
        for (IView* const view : context->GetBeans<IView>()) {
            if (context == &mission) studio.Menu<ICanvasManager>().OpenSceneView();
            CloseWindows(*context);
            view->OpenExample();
            studio.Run(1.5f);
            if (view->IsActive()) {
                const std::string name(dynamic_cast<const Component&>(*view).GetClass().Name());
                studio.Shoot(folder + "/" + name + ".png");
            }
            view->Close();
            studio.Run(0.5f);
        }
    }
}

/// Frames with the HUD and frames without it take turns.
void Measure(Studio& studio) {
    using Clock = std::chrono::steady_clock;
    studio.Arm();
    studio.Fill();
    Object& canvas = studio.Mission<ICommonGameView>().GetGameObject().Root();
    if (Object* const map = FindShown(studio.world, "SmallMap")) map->SetActive(false);  // it needs a graphics card
    WidgetPainter painter(studio.world.Get<Widgets>());
    painter.Paint();
    std::vector<double> with, without, painting;
    for (int i = 0; i < 4000; ++i) {
        const bool isShown = i / 10 % 2 == 0;
        canvas.SetActive(isShown);
        const auto start = Clock::now();
        studio.world.RunFrame(1 / 60.0f);
        const auto ran = Clock::now();
        if (isShown) painter.Paint();
        const auto painted = Clock::now();
        if (i % 10 < 2) continue;  // it has just come or gone
        (isShown ? with : without).push_back(std::chrono::duration<double, std::micro>(ran - start).count());
        if (isShown) painting.push_back(std::chrono::duration<double, std::micro>(painted - ran).count());
    }
    const auto middle = [](std::vector<double>& times) {
        std::ranges::nth_element(times, times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2));
        return times[times.size() / 2];
    };
    const double frame = middle(with), bare = middle(without), paint = middle(painting);
    std::printf("a frame %.0f us, without the HUD %.0f us: but for the map it takes %.0f us, and %.0f us to paint\n",
                frame, bare, frame - bare, paint);
}

}  // namespace

int main(int count, char** arguments) {
    const auto argument = [&](int index, const char* otherwise) {
        return count > index ? arguments[index] : otherwise;
    };
    Studio studio(std::atoi(argument(2, "1280")), std::atoi(argument(3, "720")), count > 1);
    if (count < 2) {
        Measure(studio);
        return 0;
    }
    if (const auto* const language = NamesOf(LanguageType()).Find(argument(4, "En")))
        studio.Menu<ILocalizationManager>().ChangeLanguage(static_cast<LanguageType>(language->value));
    if (count > 5) studio.SetSky(arguments[5]);
    std::filesystem::create_directories(arguments[1]);
    TakePictures(studio, arguments[1]);
    TakePicturesOfScreens(studio, arguments[1]);
}
