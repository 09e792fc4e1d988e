#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Map {

/// A pack of the shop, beside the map.
class MapOfferButton final : public Component {
    COMPONENT()
    Ref<Image> PART(headerImage);
    Ref<Image> PART(packImage);
    Ref<Text> PART(headerText);

public:
    void SetUp(const std::string& icon, const std::string& packName, Color headerColor) {
        headerImage->SetColor(headerColor);
        packImage->SetDrawing(icon);
        packImage->Owner().SetActive(!icon.empty());
        headerText->SetText(packName);
    }
};

}  // namespace Vontra::Zan::Global::Map
