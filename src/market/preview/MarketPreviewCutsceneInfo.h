#pragma once

#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Market {

/// A shop that the menu's camera looks into.
struct MarketPreviewCutsceneInfo final : IInfo {
    RECORD()
    std::string FIELD(cutSceneResourceName, "", "ResourceName");
    std::string FIELD(interiorResourceName, "None", "ResourceName");  ///< what stands in it, if that isn't part of it
};

}  // namespace Vontra::Zan::Global::Market
