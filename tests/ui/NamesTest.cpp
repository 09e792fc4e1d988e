#include <doctest/doctest.h>

#include "core/extensions/Formatted.h"
#include "engine/objects/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Text.h"
#include "npc/camp/CampInfo.h"
#include "progression/achievements/AchievementInfo.h"
#include "progression/buildings/BuildingInfo.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/items/ShopItemInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "tests/Game.h"
#include "world/area/AreaInfo.h"

using namespace Vontra;

namespace {

/// Screens whose texts are put together while the game runs: with every name that there is.
struct NamesOnScreens : Game {
    NamesOnScreens() {
        Get<IGameModeManager>().RunGameMode("Playground");
        Get<ICanvasManager>().OpenSceneView();
        Run(1.5f);
        for (const auto& each : notices.GetActualNotifications()) notices.RemoveGameNotification(each.ID);
        strip = &TextAt("GameBar/Notifications/Panels/SmallPanel/Strip/Description");
    }

    std::string Translate(const std::string& key) { return Get<ILocalizationManager>().Translate(key); }
    /// It shows from then on.
    Text& TextAt(const std::string& endOfPath) {
        for (const Object* root : AllRoots(world)) {
            for (Text* text : ComponentsBelow<Text>(*root, Inactive::Included)) {
                if (!text->Owner().Path().ends_with(endOfPath)) continue;
                for (Object* each = &text->Owner(); each; each = each->Parent()) each->SetActive(true);
                return *text;
            }
        }
        throw std::runtime_error("there is no text " + endOfPath);
    }

    void Write(Text& place, const std::string& text) {
        place.SetText(text);
        if (!place.Fits()) tooLong += text + "\n";
    }
    void Notify(const char* key, std::initializer_list<std::string> names, const char* button) {
        const std::string text = Formatted(Translate(key), names);
        GameNotificationParametrs notice(
            "icons/car", text, [] {}, EventContextType::Scene, {}, 1000);
        notice.NeedTranslateText = false;
        notice.ViewParams.ButtonText = button;
        const int id = notices.RegisterGameNotification(notice);
        if (strip->GetText() != text || !strip->Fits()) tooLong += text + "\n";
        notices.RemoveGameNotification(id);
    }

    IGameNotificationsManager& notices = Get<IGameNotificationsManager>();
    Text* strip;  // with the newest notice
    std::string tooLong;
};

}  // namespace

TEST_CASE_FIXTURE(NamesOnScreens, "notices, buttons and cards have room for every name in every language") {
    const auto& content = Get<IDatabaseManager>();
    Text& wayToShop = TextAt("GoTo/GoToText");
    Object& canvas = FindComponentAbove<Canvas>(strip->Owner())->Owner();
    Text& goods = *FindComponent<Text>(*world.GetTemplates().Get("Screen/MarketItem").Copy(canvas).Find("NameText"));
    for (const LanguageType language : Get<ILocalizationManager>().GetAvaibleLanguages()) {
        Get<ILocalizationManager>().ChangeLanguage(language);
        for (const auto* camp : content.GetAllInfoByType<CampInfo>()) {
            const std::string& area = content.GetInfo<AreaInfo>(camp->area).titleNameKey;
            Notify("CampWithAreaNotificationKey", {Translate(camp->titleKey), Translate(area)}, "VIEW");
        }
        for (const auto* building : content.GetAllInfoByType<BuildingInfo>()) {
            const std::string name = Translate(building->nameKey);
            Notify("BuildingIncomeReadyNotificationKey", {name}, "VIEW");
            Notify("BuildingAvailableForBuildNotificationKey", {name}, "VIEW");
            if (building->GetBuildingType() == BuildingType::Mechanic)
                Write(wayToShop, Translate("GoToButtonKey") + " " + name);
        }
        for (const auto* achievement : content.GetAllInfoByType<AchievementInfo>())
            Notify("AchievmentNotificationKey", {Translate(achievement->GetName())}, "GET");
        for (const auto* item : content.GetAllInfoByType<ShopItemInfo>()) Write(goods, Translate(item->titleKey));
    }
    CHECK(tooLong == "");
}
