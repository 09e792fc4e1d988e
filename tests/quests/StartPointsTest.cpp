#include "core/pool/IPoolManager.h"
#include "quests/helpers/QuestReferencesContainer.h"
#include "quests/questmanager/StoryQuest.h"
#include "quests/startpoints/StartPoints.h"
#include "tests/ManagerTest.h"
#include "tests/quests/FakeQuestManager.h"
#include "tests/world/map/FakeMapMarks.h"

using namespace Vontra;

namespace {

struct Marks final : Tracked, FakeMapMarks {
    std::string removed;

    void RemoveMapMark(int id) override { removed += std::to_string(id) + " "; }
    std::string GetSpriteForMapMark(MapIconType) const override { return "map/star"; }
};

struct Notices final : Tracked, virtual IGameNotificationsManager {
    std::map<int, std::string> texts;

    int RegisterGameNotification(GameNotificationParametrs notice) override {
        texts[notice.ID] = notice.ViewParams.Text;
        return notice.ID;
    }
    void AcceptGameNotification(int) override {}
    void RemoveGameNotification(int id) override { texts.erase(id); }
    std::string All() const {
        std::string all;
        for (const auto& [id, text] : texts) all += text + " ";
        return all;
    }
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return {}; }
};

/// What holds the start points, as the quest manager does.
class Holder final : public Component, public virtual IPostResolved {
    COMPONENT()
    Asset<QuestLineInfo> FIELD(line);
    Inject<IQuestManager> questManager;
    QuestNeighbours neighbours;
    QuestReferencesContainer references;
    std::vector<std::unique_ptr<StoryQuest>> quests;

    void PostResolved() override {
        references.QuestManagerInstance = &*questManager;
        for (const auto& each : line->questList) {
            const auto& info = dynamic_cast<const QuestInfo&>(*each);
            quests.push_back(std::make_unique<StoryQuest>(info, references, neighbours, Owner()));
        }
        points.AddLine(*line, [this](const std::string& id) {
            return std::ranges::find(quests, id, [](const auto& each) { return each->GetQuestId(); })->get();
        });
    }

public:
    QuestCards cards;
    StartPoints points;

    std::string Offered() {
        points.Update([this](const std::string& quest) { return questManager->IsQuestFinished(quest); }, cards);
        std::string all;
        for (const MapQuest* const quest : points.All()) all += quest->Info.questId + " ";
        return all;
    }
};

struct Errands {
    FakeQuestManager quests;
    Marks marks;
    Notices notices;
    TestContext test{quests, marks, notices};
    IRuntimeGeneratorID& ids = test.Start<IRuntimeGeneratorID>();
    IPoolManager& pool = test.Start<IPoolManager>();
    Holder& line = test.Start<Holder>("{line: 'Errands'}");
};

}  // namespace

TEST_CASE_FIXTURE(Errands, "a line offers its first unfinished quest, and those that somebody wants") {
    CHECK(line.Offered() == "Bread ");
    quests.finished = {"Bread"};
    CHECK(line.Offered() == "Bread ");  // nobody has said that something changed
    line.points.Refresh();
    CHECK(line.Offered() == "Rent ");
    marks.removed.clear();
    line.points.Want("Sample");
    CHECK(line.Offered() == "Sample Rent ");
    CHECK(marks.removed.empty());  // what is still offered stays as it is
    line.points.NoLongerWant("Sample");
    CHECK(line.Offered() == "Rent ");

    line.points.TakeDown();
    CHECK(line.points.All().empty());
    CHECK(line.Offered() == "Rent ");
}

TEST_CASE_FIXTURE(Errands, "who doesn't know what to do is shown the next quest until he begins one") {
    const auto remind = [&] {
        line.points.Refresh();
        line.Offered();
        line.points.Remind();
        return notices.All();
    };
    CHECK(remind() == "~NextQuestNotification~ ~Bread~ ");
    line.points.TakeDown();
    CHECK(notices.All().empty());
    quests.finished = {"Bread", "Rent"};
    CHECK(remind() == "~NextQuestNotification~ ~Party~ ");
    quests.finished.insert("Party");
    CHECK(remind().empty());
}
