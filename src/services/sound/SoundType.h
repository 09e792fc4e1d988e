#pragma once

#include "services/content/KeyTable.h"

namespace Vontra::Zan::Global::Sound {

/// The sounds that code names itself.
KEYS(SoundType, "SoundTypes", None = "None", NPCVocalizeFromCarMan = "NPC/Vocalize/FromCar/Man")

}  // namespace Vontra::Zan::Global::Sound

namespace Vontra {
namespace SoundType = Zan::Global::Sound::SoundType;
}
