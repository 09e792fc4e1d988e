#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "world/city/Spot.h"

namespace Vontra::Zan::Mission::Dialog {

/// Whom the camera films while a line is said.
ENUM(SpeakerType, Player = 0, StaticPoint = 1, QuestActor = 2, OnlyPhone = 3)

struct DialogReplica {
    std::string FIELD(SpeakerNameKey, "", "Text");  ///< "PlayerName": the player; empty: no name shows
    std::string FIELD(ReplicaKey, "", "Text");
    SpeakerType FIELD_AS(Speaker, "SpeakerType");
    Spot FIELD(SpeakerPosition);                              ///< of a StaticPoint
    float FIELD(PhoneActivationDistance, 10, "m", {0, 1e4});  ///< who is farther away phones
    int FIELD(QuestActorIndex, -1);                           ///< his place in the mission's list
};

/// Who says what, in order.
struct CompleteDialog {
    std::vector<DialogReplica> Replics;
};

/// All dialogs of a file, by their names.
struct DialogBook {
    static constexpr const char* Folder = "quests/dialogs";
    std::map<std::string, CompleteDialog> dialogs;
};

}  // namespace Vontra::Zan::Mission::Dialog

namespace Vontra {
using namespace Zan::Mission::Dialog;
}

namespace engine {
DECLARE_TYPE_READ(Vontra::DialogBook)

/// In data the name of a dialog of the story, or nothing: then it is null.
DECLARE_TYPE_READ(const Vontra::CompleteDialog*)
}  // namespace engine
