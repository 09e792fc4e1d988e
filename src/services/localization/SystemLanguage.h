#pragma once

#include "services/localization/LanguageType.h"

namespace engine {
class World;
}

namespace Vontra::Zan::Global::Localization {

/// What the player's system speaks, or English if the game can't.
LanguageType SystemLanguage(engine::World& world);

}  // namespace Vontra::Zan::Global::Localization
