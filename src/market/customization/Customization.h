#pragma once

#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "services/items/ClothesInfo.h"

namespace Vontra::Zan::Global::Market {

/// How a choice is shown beside its buttons.
ENUM(PreviewType, None, Mannequin, Image)

/// One of those that he can choose.
struct CustomizationInfo {
    Common::Items::CustomizationType FIELD(Type);
    std::string FIELD(Icon, "", "Drawing");
    std::string FIELD(Title, "", "Text");
    std::string FIELD(Description, "", "Text");
};

/// A question to a new player. The first answer is chosen until he takes another one.
struct Customization {
    std::string FIELD(title, "", "Text");
    std::string FIELD(saveKey, "", "CustomizationKeys");
    PreviewType FIELD(previewType);
    std::vector<CustomizationInfo> FIELD(customizationInfos);
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
