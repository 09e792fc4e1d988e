#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "services/preferences/SavedAs.h"

namespace Vontra::Zan::Global::Localization {

ENUM(LanguageType, None = -1, En = 0, Bn = 100, Es = 200, It = 300, Zh = 400, Ko = 500, Ms = 600, De = 700, Nl = 800,
     Pt = 900, Ru = 1000, Tr = 1100, Fr = 1200, Ur = 1300, Ja = 1400)
SAVED_AS(LanguageType, "Vontra.Zan.Global.Localization.LanguageType")

}  // namespace Vontra::Zan::Global::Localization
