#include "quests/dialog/CompleteDialog.h"

#include <algorithm>

#include "engine/data/Assets.h"
#include "engine/data/Value.h"
#include "quests/actors/QuestActorSpawn.h"

namespace engine {

using namespace Vontra;

namespace {

/// Of any mission: dialogs don't say in which they are held.
bool IsActor(int index, Reader& reader) {
    Assets& assets = dynamic_cast<AssetReader&>(reader).assets;
    return index >= 0 && std::ranges::any_of(std::initializer_list{"City", "Tutorial"}, [&](const char* mission) {
               return index < std::ssize(assets.Get<Zan::Mission::QuestManager::QuestActorList>(mission)->actors);
           });
}

}  // namespace

void TypeIo<DialogBook>::Read(const Value& from, DialogBook& to, Reader& reader) {
    if (!from.AsMap()) return reader.WrongKind(from, "dialogs by their names");
    for (const auto& [name, lines] : *from.AsMap()) {
        const Reader::Place place(reader, name);
        const auto [dialog, isNew] = to.dialogs.try_emplace(name);
        if (!isNew) reader.Mistake(lines, "this dialog is there twice");
        TypeIo<std::vector<DialogReplica>>::Read(lines, dialog->second.Replics, reader);
        if (dialog->second.Replics.empty()) reader.Mistake(lines, "nobody says anything");
        for (const DialogReplica& line : dialog->second.Replics) {
            if (line.ReplicaKey.empty()) reader.Mistake(lines, "a line has no text");
            if (line.Speaker == SpeakerType::QuestActor && !IsActor(line.QuestActorIndex, reader)) {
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
