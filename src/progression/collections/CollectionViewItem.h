#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "progression/collections/CollectionViewInfo.h"

namespace Vontra::Zan::Global::Collection {

/// Things of one kind. What is still missing of them lies in the dark.
class CollectionViewItem final : public Component {
    COMPONENT()

    Ref<Text> PART(titleText);
    Ref<Image> PART(iconImage);
    Ref<Image> PART(blackFiller);
    Ref<Text> PART(countText);
    Ref<Object> PART(rewardReadyPanel);

    Action<void()> currentClickCallback;

    void HANDLER(OnClick)() { currentClickCallback(); }

public:
    void Repaint(const CollectionViewInfo& info, Action<void()> clickCallback);
    void TakeFocus() { FindComponent<Button>(Owner())->TakeFocus(); }
};

}  // namespace Vontra::Zan::Global::Collection
