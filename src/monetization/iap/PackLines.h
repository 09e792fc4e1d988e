#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Mission::RewardUI {
struct ItemViewInfo;
}
namespace Vontra::Zan::Global::Localization {
class ILocalizationManager;
}

namespace Vontra::Zan::Global::IAP {

/// All that is in a pack, one under the other: {PackLines: {}, Rows: "Widgets/PackLine"}
class PackLines final : public Component {
    DECLARE_COMPONENT()
    Inject<Localization::ILocalizationManager> localizationManager;

public:
    void Show(const std::vector<Mission::RewardUI::ItemViewInfo>& rewards);
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using Zan::Global::IAP::PackLines;
}
