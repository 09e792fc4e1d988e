#include "quests/questmanager/QuestLineInfo.h"

#include <algorithm>

#include "engine/data/Class.h"
#include "engine/objects/ObjectReader.h"
#include "quests/questmanager/QuestDrafts.h"
#include "quests/questmanager/QuestNeeds.h"
#include "quests/tasks/QuestStartPointMark.h"

namespace Vontra::Zan::Mission::QuestManager {

namespace {

/// Short names for what many quests pay, by area and level.
struct CommonRewards {
    static constexpr const char* Folder = "quests/rewards";
    Value byArea;
};

bool IsGroup(const QuestDraft& draft) { return draft.fields.Find("questParts"); }

template <class Info>
std::unique_ptr<const Info> ReadQuest(const QuestDraft& draft, Reader& reader) {
    const Reader::Place place(reader, draft.id);
    const size_t mistakes = reader.Mistakes().size();
    auto info = std::make_unique<Info>();
    info->questId = draft.id;
    const std::string complaint = reader.names ? reader.names->Complaint("QuestName", draft.id) : "";
    if (!complaint.empty()) reader.Mistake(draft.fields, complaint);
    ReadRecord(draft.fields, info.get(), DescriptionOf<Info>(), reader);
    if constexpr (std::is_same_v<Info, QuestInfo>) {
        if (!info->tasks || !info->tasks.template Find<QuestStartPointMark>())
            reader.Mistake(draft.fields, "no task is its start point");
        if (const Value* const tasks = draft.fields.Find("tasks")) CheckNeeds(*tasks, reader);
    }
    if (reader.Mistakes().size() > mistakes) info.reset();
    return info;
}

bool IsLevel(const std::vector<QuestDraft>& drafts, const std::string& id) {
    return std::ranges::any_of(drafts, [&](const QuestDraft& each) {
        if (!IsGroup(each)) return false;
        const Value::List* const parts = each.fields.Find("questParts")->AsList();
        return parts &&
               std::ranges::any_of(*parts, [&](const Value& part) { return part.AsText() && *part.AsText() == id; });
    });
}

void ReadQuests(const std::vector<QuestDraft>& drafts, QuestLineInfo& to, Reader& reader) {
    for (const QuestDraft& draft : drafts) {
        if (IsGroup(draft)) {
            if (auto group = ReadQuest<QuestWithDifficultsInfo>(draft, reader))
                to.questList.push_back(std::move(group));
        } else if (auto quest = ReadQuest<QuestInfo>(draft, reader)) {
            if (IsLevel(drafts, draft.id)) {
                to.levels.push_back(std::move(quest));
            } else {
                to.questList.push_back(std::move(quest));
            }
        }
    }
}

}  // namespace

}  // namespace Vontra::Zan::Mission::QuestManager

namespace engine {

using namespace Vontra::Zan::Mission::QuestManager;

template <>
struct TypeIo<CommonRewards> {
    static void Read(const Value& from, CommonRewards& to, Reader&) { to.byArea = from; }
};

void TypeIo<QuestLineInfo>::Read(const Value& from, QuestLineInfo& to, Reader& reader) {
    if (const Value* const mark = from.Find("questLineStartPoint")) {
        TypeIo<Template>::Read(*mark, to.questLineStartPoint, reader);
    } else {
        reader.Mistake(from, "nothing marks where its quests begin: \"questLineStartPoint\"");
    }
    try {
        const Asset<CommonRewards> rewards = dynamic_cast<AssetReader&>(reader).assets.Get<CommonRewards>("Jobs");
        ReadQuests(ReadQuestDrafts(from, rewards->byArea), to, reader);
    } catch (const DataError& error) {
        reader.Mistake(from, error.what());
    }
}

}  // namespace engine
