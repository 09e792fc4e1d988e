#include "quests/questmanager/QuestDrafts.h"

#include <algorithm>
#include <array>

namespace Vontra::Zan::Mission::QuestManager {

namespace {

constexpr std::array<std::string_view, 3> LevelNames{"Easy", "Medium", "Hard"};

using Level = const std::string*;  // null: the quest has none

size_t RankOf(const std::string& level) {
    const auto found = std::ranges::find(LevelNames, level);
    if (found == LevelNames.end()) throw DataError("there is no level \"" + level + "\"");
    return static_cast<size_t>(found - LevelNames.begin());
}

bool BeginsLater(const Value& item, Level level) {
    const Value* const from = level ? item.Find("from") : nullptr;
    return from && from->AsText() && RankOf(*from->AsText()) > RankOf(*level);
}

/// The value of that level, if there is one for each.
const Value* FindOfLevel(const Value::Map& members, const Value& value, Level level) {
    const auto isLevel = [](const Value::Member& each) {
        return std::ranges::find(LevelNames, each.name) != LevelNames.end();
    };
    return level && !members.empty() && std::ranges::all_of(members, isLevel) ? value.Find(*level) : nullptr;
}

void Replace(std::string& text, std::string_view from, const std::string& to) {
    for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
}

/// Each of the places has someone of its own.
Value::List AtEachPlace(const Value::List& people) {
    Value::List all;
    for (const Value& each : people) {
        const Value* const places = each.Find("NPCName") ? each.Find("places") : nullptr;
        if (!places || !places->AsList()) {
            all.push_back(each);
            continue;
        }
        for (const Value& place : *places->AsList()) {
            std::erase_if(*all.emplace_back(each).AsMap(),
                          [](const Value::Member& member) { return member.name == "places"; });
            all.back().Set("SpawnPosition", place);
        }
    }
    return all;
}

/// The place in {from: "Hard", at: [4, 8]}.
const Value* FindPlaceFromLevel(const Value::Map& members, const Value& value) {
    return members.size() == 2 && value.Find("from") ? value.Find("at") : nullptr;
}

/// Changes the value in place, so that it keeps the line on which it stands.
void MakePlain(Value& value, Level level) {
    if (Value::List* const items = value.AsList()) {
        std::erase_if(*items, [&](const Value& each) { return BeginsLater(each, level); });
        for (Value& each : *items) MakePlain(each, level);
        *items = AtEachPlace(*items);
    } else if (Value::Map* const members = value.AsMap()) {
        const Value* const ofLevel = FindOfLevel(*members, value, level);
        if (const Value* const simpler = ofLevel ? ofLevel : FindPlaceFromLevel(*members, value)) {
            Value chosen = *simpler;
            value = std::move(chosen);
            return MakePlain(value, level);
        }
        std::erase_if(*members, [](const Value::Member& each) { return each.name == "from"; });
        for (Value::Member& each : *members) MakePlain(each.value, level);
    } else if (level && value.AsText() && value.AsText()->find("{level}") != std::string::npos) {
        std::string text = *value.AsText();
        Replace(text, "{level}", *level);
        value = text;
    }
}

/// {id: "flat", at: [x, z, heading, height], MoveToTask: {...}} as an object of a template.
Value ObjectOf(const Value& task) {
    Value object = task;
    Value::Map& members = *object.AsMap();
    const Value* const place = task.Find("at");
    const Value* const id = task.Find("id");
    std::erase_if(members, [](const Value::Member& each) { return each.name == "at" || each.name == "id"; });
    if (id) object.Set("name", *id);
    if (!place) return object;
    const Value::List* const numbers = place->AsList();
    if (!numbers || numbers->size() < 2)
        throw DataError("\"at\" wants [x, z], [x, z, heading] or [x, z, heading, height]");
    const auto number = [&](size_t index) { return numbers->size() > index ? numbers->at(index) : Value(0); };
    object.Set("position", Value::List{number(0), number(3), number(1)});
    object.Set("rotation", Value::List{0, number(2), 0});
    return object;
}

Value TemplateOf(const std::string& id, const Value& tasks) {
    if (!tasks.AsList()) throw DataError(id + ": the \"tasks\" are no list");
    Value::List children;
    for (const Value& task : *tasks.AsList()) {
        if (!task.AsMap()) throw DataError(id + ": a task is no object");
        children.push_back(ObjectOf(task));
    }
    return Value::Map{{"name", id}, {"children", std::move(children)}};
}

/// What the levels of a quest have in common, for the one that stands for all of them.
Value CardOf(const Value& firstLevel) {
    Value card = Value::Map{};
    for (const char* name : {"titleKey", "descritionKey", "questIcon", "mapIconType", "markPointerType"}) {
        if (const Value* const found = firstLevel.Find(name)) card.Set(name, *found);
    }
    return card;
}

/// One entry of a line, and all quests that it stands for.
class Entry {
public:
    Entry(const std::string& id, const Value& fields, const Value& rewards)
        : id(id), fields(fields), rewards(rewards) {}

    std::vector<QuestDraft> Quests() const {
        std::vector<QuestDraft> quests;
        const Value* const levels = fields.Find("levels");
        if (!levels) {
            AddCopies(nullptr, quests);
            return quests;
        }
        if (!levels->AsList()) throw DataError(id + ": \"levels\" is no list");
        for (const Value& level : *levels->AsList()) {
            if (!level.AsText()) throw DataError(id + ": a level is no text");
            AddCopies(level.AsText(), quests);
        }
        if (const Value* const group = fields.Find("diff")) AddGroup(*group, quests);
        return quests;
    }

private:
    void AddCopies(Level level, std::vector<QuestDraft>& quests) const {
        const std::string ending = level ? "/" + *level : "";
        const Value* const copies = fields.Find("copies");
        if (!copies) return quests.push_back({id + ending, FieldsOf(id + ending, level, {})});
        if (!copies->AsMap()) throw DataError(id + ": \"copies\" are no quests by their ids");
        for (const auto& [copy, more] : *copies->AsMap()) {
            quests.push_back({copy + ending, FieldsOf(copy + ending, level, more)});
        }
    }
    Value FieldsOf(const std::string& quest, Level level, const Value& more) const {
        Value plain = fields;
        std::erase_if(*plain.AsMap(), [](const Value::Member& each) {
            return each.name == "levels" || each.name == "diff" || each.name == "copies";
        });
        MakePlain(plain, level);
        if (more.AsMap()) {
            for (const auto& [name, value] : *more.AsMap()) plain.Set(name, value);
        }
        if (const Value* const stars = plain.Find("starThresholds"); stars && stars->AsText()) {
            plain.Set("starThresholds", RewardsOf(*stars->AsText(), level));
        }
        if (const Value* const tasks = plain.Find("tasks")) plain.Set("tasks", TemplateOf(quest, *tasks));
        return plain;
    }
    Value RewardsOf(const std::string& area, Level level) const {
        const Value* const ofArea = rewards.Find(area);
        const Value* const found = ofArea && level ? ofArea->Find(*level) : ofArea;
        if (!found) throw DataError(id + ": there are no rewards for " + area + (level ? ", " + *level : ""));
        return *found;
    }
    void AddGroup(const Value& group, std::vector<QuestDraft>& quests) const {
        if (!group.AsText()) throw DataError(id + ": \"diff\" is no id");
        Value card = CardOf(quests.front().fields);
        Value::List parts;
        for (const QuestDraft& each : quests) parts.push_back(each.id);
        card.Set("questParts", std::move(parts));
        quests.push_back({*group.AsText(), std::move(card)});
    }

    const std::string& id;
    const Value& fields;
    const Value& rewards;
};

}  // namespace

std::vector<QuestDraft> ReadQuestDrafts(const Value& line, const Value& rewards) {
    const Value* const quests = line.Find("quests");
    if (!quests || !quests->AsMap()) throw DataError("a line has \"quests\" by their ids");
    std::vector<QuestDraft> drafts;
    for (const auto& [id, fields] : *quests->AsMap()) {
        if (!fields.AsMap()) throw DataError(id + ": a quest has fields");
        std::ranges::move(Entry(id, fields, rewards).Quests(), std::back_inserter(drafts));
    }
    return drafts;
}

}  // namespace Vontra::Zan::Mission::QuestManager
