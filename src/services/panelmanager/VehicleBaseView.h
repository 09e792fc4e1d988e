/*
 * Passes what a vehicle asks of its controls on to parts of the screen: a status shows or hides a
 * button or the cross hair, and a drawing goes to the icon of one of the two shoot buttons.
 */
#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "services/panelmanager/BaseView.h"
#include "services/panelmanager/IVehicleView.h"

namespace Vontra::Zan::Common::PanelManager::UI {

/// What the views of all kinds of vehicles share.
class VehicleBaseView : public BaseView, public virtual IVehicleView {
public:
    /// The next vehicle can be left again.
    void Close() override {
        BaseView::Close();
        ToggleInteractButton(true);
    }

    void CrossHairToggle(bool status) override { crossHair->SetActive(status); }
    void MainShootButtonToggle(bool status) override { mainShootButton->SetActive(status); }
    void SecondShootButtonToggle(bool status) override { secondShootButton->SetActive(status); }
    void SetMainShootButtonIcon(const std::string& drawing) override { mainShootButtonIcon->SetDrawing(drawing); }
    void SetSecondShootButtonIcon(const std::string& drawing) override { secondButtonIcon->SetDrawing(drawing); }
    void ToggleInteractButton(bool status) override { interactButton->SetActive(status); }

private:
    // The methods use these parts without a check for null, so each must be linked before the
    // method that uses it is called; Close needs interactButton.
    Ref<Object> PART(crossHair);
    Ref<Object> PART(mainShootButton);
    Ref<Image> PART(mainShootButtonIcon);
    Ref<Object> PART(secondShootButton);
    Ref<Image> PART(secondButtonIcon);
    Ref<Object> PART(interactButton);
};

}  // namespace Vontra::Zan::Common::PanelManager::UI
