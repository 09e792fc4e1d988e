#include "quests/dialog/CompleteDialog.h"

#include <algorithm>

#include "engine/data/Assets.h"
#include "engine/data/Value.h"
#include "quests/actors/QuestActorSpawn.h"

namespace engine {

using namespace Vontra;

namespace {

using Zan::Mission::QuestManager::QuestActorList;
constexpr const char* ActorsMember = "actors";

/// Who can be in them, mission by mission.
std::vector<Asset<QuestActorList>> ReadActors(const Value& from, Reader& reader) {
    std::vector<Asset<QuestActorList>> lists;
    if (const Value* const names = from.Find(ActorsMember)) TypeIo<decltype(lists)>::Read(*names, lists, reader);
    return lists;
}

}  // namespace

void TypeIo<DialogBook>::Read(const Value& from, DialogBook& to, Reader& reader) {
    if (!from.AsMap()) return reader.WrongKind(from, "dialogs by their names");
    const std::vector<Asset<QuestActorList>> actorLists = ReadActors(from, reader);
    const auto isActor = [&](int index) {
        return index >= 0 && std::ranges::any_of(actorLists, [&](const auto& list) {
                   return list && index < std::ssize(list->actors);
               });
    };
    for (const auto& [name, lines] : *from.AsMap()) {
        if (name == ActorsMember) continue;
        const Reader::Place place(reader, name);
        const auto [dialog, isNew] = to.dialogs.try_emplace(name);
        if (!isNew) reader.Mistake(lines, "this dialog is there twice");
        TypeIo<std::vector<DialogReplica>>::Read(lines, dialog->second.Replics, reader);
        if (dialog->second.Replics.empty()) reader.Mistake(lines, "nobody says anything");
        for (const DialogReplica& line : dialog->second.Replics) {
            if (line.ReplicaKey.empty()) reader.Mistake(lines, "a line has no text");
            if (line.Speaker == SpeakerType::QuestActor && !isActor(line.QuestActorIndex)) {
                reader.Mistake(lines, "nobody is the quest actor: \"QuestActorIndex\"");
            }
        }
    }
}

void TypeIo<const CompleteDialog*>::Read(const Value& from, const CompleteDialog*& to, Reader& reader) {
    to = nullptr;
    if (!from.AsText()) return reader.WrongKind(from, "the name of a dialog");
    if (from.AsText()->empty()) return;
    const Asset<DialogBook> book = dynamic_cast<AssetReader&>(reader).assets.Get<DialogBook>("Story");
    const auto found = book->dialogs.find(*from.AsText());
    if (found == book->dialogs.end()) return reader.Mistake(from, "no dialog \"" + *from.AsText() + "\"");
    if (!found->second.Replics.empty()) to = &found->second;
}

}  // namespace engine
