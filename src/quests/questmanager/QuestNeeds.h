#pragma once

#include "core/Names.h"
#include "engine/data/Reader.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Names each task of a quest that could never end, or would happen in the middle of the map, since it lacks a place,
/// or someone or something to do it with.
void CheckNeeds(const Value& tasks, Reader& reader);

}  // namespace Vontra::Zan::Mission::QuestManager
