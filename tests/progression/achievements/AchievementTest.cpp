#include "market/mechanics/MechanicInfo.h"
#include "progression/achievements/IAchievementProgress.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/Game.h"
#include "tests/ManagerTest.h"
#include "tests/MenuVisit.h"
#include "tests/services/content/FakeDatabaseManager.h"

using namespace Vontra;

TEST_CASE("levels are reached by what was counted in all, several at once, and the last one ends it") {
    const FakeDatabaseManager database(
        "{Walks: {type: 'AchievementInfo', achievementType: 'Walking', levels: [{Rate: "
        "10}, {Rate: 20}, {Rate: 30}]}}");
    BaseAchievement walks(database.GetInfo<AchievementInfo>("Walks"));
    struct Step {
        float added;
        bool isLevelUp;
        int level;
        float rate;
    };
    for (const Step& step : {Step{9.5f, false, 0, 9.5f}, Step{0.5f, true, 1, 10}, Step{15, true, 2, 25},
                             Step{100, true, 3, 30}, Step{1, false, 3, 30}}) {
        CHECK(walks.AddRate(step.added) == step.isLevelUp);
        CHECK(walks.GetCurrentLevel() == step.level);
        CHECK(walks.GetCurrentRate() == step.rate);
    }
}

TEST_CASE("records that can't be counted are named") {
    const FakeDatabaseManager database(R"({
        Good: {type: "AchievementInfo", achievementType: "Walking", levels: [{Rate: 1}, {Rate: 2}]},
        Again: {type: "AchievementInfo", achievementType: "Walking", levels: [{Rate: 1}]},
        Flat: {type: "AchievementInfo", achievementType: "Jumping", levels: [{Rate: 2}, {Rate: 2}]},
        Empty: {type: "AchievementInfo", achievementType: "Drown"},
        Nothing: {type: "AchievementInfo", levels: [{Rate: 1}]}})");
    for (const AchievementInfo* info : database.GetAllInfoByType<AchievementInfo>()) {
        CHECK(info->Complaint(database).empty() == (info->GetName() == "Good"));
    }
}

TEST_CASE_FIXTURE(Game, "a reward is told of as it is earned, and paid once") {
    auto& storage = Get<Zan::Global::Storage::IStorageManager>();
    auto& progress = Get<IAchievementProgress>();
    auto& notices = Get<IGameNotificationsManager>();
    const auto count = [this](AchievementType type, float rate) { Get<IAchievementManager>().SendEvent(type, rate); };
    const size_t others = notices.GetActualNotifications().size();

    count(AchievementType::KickNPC, -1);
    count(AchievementType::KickNPC, 0);
    CHECK(progress.FindAchievement(AchievementType::KickNPC)->GetCurrentRate() == 0);
    count(AchievementType::KickNPC, 1e6f);
    count(AchievementType::Drown, 1);
    CHECK(notices.GetActualNotifications().size() == others + 2);

    const int levels = progress.FindAchievement(AchievementType::KickNPC)->GetCurrentLevel();
    CHECK(levels > 1);
    CHECK(progress.CollectReward(AchievementType::KickNPC).size() >= static_cast<size_t>(levels));
    const int gems = storage.Gems();
    CHECK(gems > 1);
    CHECK(progress.CollectReward(AchievementType::KickNPC).empty());
    CHECK(storage.Gems() == gems);
    CHECK(notices.GetActualNotifications().size() == others + 2);
}

TEST_CASE_FIXTURE(Game, "who dies in a car counts when it was the player's doing") {
    const auto& killed = *Get<IAchievementProgress>().FindAchievement(AchievementType::KillDriverOrPassenger);
    for (const bool byPlayer : {false, true}) {
        Get<IFactManager>().SendEvent(KillPassengerContainer{byPlayer});
        CHECK(killed.GetCurrentRate() == byPlayer);
    }
}

TEST_CASE_FIXTURE(Game, "whatever is counted has an achievement") {
    for (const auto& type : NamesOf(AchievementType()).Members()) {
        CAPTURE(type.name);
        const bool isCounted = Get<IAchievementProgress>().FindAchievement(AchievementType{type.value});
        CHECK(isCounted == (type.value != -1));
    }
}

TEST_CASE_FIXTURE(Game, "the achievement for a branch of the market names it") {
    auto& localization = Get<ILocalizationManager>();
    for (const LanguageType language : {LanguageType::En, LanguageType::De}) {  // others may inflect it
        localization.ChangeLanguage(language);
        for (const MechanicInfo* const branch : Get<IDatabaseManager>().GetAllInfoByType<MechanicInfo>()) {
            const auto* const opened =
                Get<IAchievementProgress>().FindAchievement(branch->achievementTypeForOpenMechanic);
            REQUIRE(opened);
            const std::string title = localization.Translate(opened->GetInfo().GetName());
            CHECK(title.ends_with(localization.Translate(branch->titleKey)));
        }
    }
}

TEST_CASE("a branch of the market that was open before anybody counted it has its achievement from the next start on") {
    const NewcomerFolder saves;
    VisitMenu(saves.path, [](BindoraContext& game) {
        game.GetBean<IBuildingManager>().SetBuildingLevel("Mechanic/StartPlayerHome", 1);
        auto& preferences = game.GetBean<IPreferenceManager>();
        preferences.SaveValue("AchievementRateOpenArmoryMechanic", 0.0f);
        preferences.EmergencySave();
    });
    VisitMenu(saves.path, [](BindoraContext& game) {
        CHECK(game.GetBean<IAchievementProgress>().FindAchievement(AchievementType::OpenArmoryMechanic)->IsComplete());
        const auto notices = game.GetBean<IGameNotificationsManager>().GetActualNotifications();
        CHECK(std::ranges::any_of(
            notices, [](const auto& each) { return each.ViewParams.Text.find("Weapons") != std::string::npos; }));
    });
}
