#pragma once

#include "engine/objects/ObjectReader.h"
#include "services/panelmanager/BaseView.h"
#include "services/panelmanager/IVehicleView.h"

namespace Vontra::StandIns {

/// Hands at the wheel or the stick: nothing of them is drawn, keys and mouse work them.
class NoVehicleControls : public BaseView, public virtual IVehicleView {
    Ref<Object> PART(interact);

    ViewType GetViewType() const override { return ViewType::Content; }
    bool CanBeClosedWithBackButton() const override { return false; }
    void CrossHairToggle(bool) override {}
    void MainShootButtonToggle(bool) override {}
    void SecondShootButtonToggle(bool) override {}
    void SetMainShootButtonIcon(const std::string&) override {}
    void SetSecondShootButtonIcon(const std::string&) override {}
    void ToggleInteractButton(bool status) override { interact->SetActive(status); }
};

}  // namespace Vontra::StandIns
