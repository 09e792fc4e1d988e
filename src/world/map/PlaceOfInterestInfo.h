#pragma once

#include "services/content/IInfo.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::Map {

/// Tells the player on the map what places of one kind are for. Marks of that kind can be clicked, and stay.
class PlaceOfInterestInfo final : public IInfo {
    RECORD()
    MapIconType FIELD(iconType);
    std::string FIELD(nameKey, "", "Text");
    std::string FIELD(descriptionKey, "", "Text");
    std::string FIELD(spriteForDescrPanel, "", "Drawing");

public:
    MapIconType GetIconType() const { return iconType; }
    const std::string& NameKey() const { return nameKey; }
    const std::string& DescriptionKey() const { return descriptionKey; }
    std::string GetIcon() const override { return spriteForDescrPanel; }
};

}  // namespace Vontra::Zan::Mission::Map
