#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Info {

/// A line of the info screen.
class InfoItem final : public Component {
    DECLARE_COMPONENT()
    Ref<Image> PART(titleImage);
    Ref<Text> PART(titleText);

public:
    /// An empty icon or title is left out.
    void Init(const std::string& icon, const std::string& title) {
        titleImage->Owner().SetActive(!icon.empty());
        if (!icon.empty()) titleImage->SetDrawing(icon);
        titleText->Owner().SetActive(!title.empty());
        titleText->SetText(title);
    }
};

}  // namespace Vontra::Zan::Global::Info
