#pragma once

#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "market/itemdetails/HolderStatInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

/// One thing that an item does for the player. A press tells what the number means.
class ItemStatView : public Component {
public:
    void Repaint(const HolderStatInfo& info, const DescriptionShower& showDescription);
    void HANDLER(OnClick)();

protected:
    virtual void ShowValues(const HolderStatInfo& info) = 0;

private:
    void ToggleDescription(bool status) { descriptionShowedImage->SetActive(status); }

    Ref<Image> PART(iconImage);
    Ref<Text> PART(nameText);
    Ref<Object> PART(descriptionShowedImage);
    std::string description;
    DescriptionShower show;
};

/// Of clothes and weapons.
class ItemStatSliderView final : public ItemStatView {
    COMPONENT()
    Ref<Bar> PART(currentValueSlider);
    Ref<Text> PART(currentValueText);
    void ShowValues(const HolderStatInfo& info) override;
};

/// Of skills.
class ItemStatPercentView final : public ItemStatView {
    COMPONENT()
    Ref<Text> PART(currentProcentText);
    Ref<Object> PART(upgradedImage);
    Ref<Text> PART(upgradedProcentText);
    void ShowValues(const HolderStatInfo& info) override;
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
