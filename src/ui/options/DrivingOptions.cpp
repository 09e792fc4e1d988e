#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Panel.h"
#include "services/preferences/IPreferenceManager.h"
#include "ui/options/ControlPages.h"
#include "vehicles/physics/IVehicleGlobalControlManager.h"

namespace Vontra::Zan::Global::Options {

/// How he wants to steer.
class DrivingOptions final : public Component {
    COMPONENT()

    static constexpr const char* TankKey = "IsTankInputsAboutCameraKey";

    Inject<IVehicleGlobalControlManager> vehicleGlobalControlManager;
    Inject<IPreferenceManager> preferenceManager;

    Ref<Panel> PART(carTab);
    Ref<Panel> PART(tankTab);
    Ref<ControlPages> PART(carControls);   // in the order of UIVehicleControlType
    Ref<ControlPages> PART(tankControls);  // by the camera, by the tank

    void OnStarted() override {
        carControls->changed = [this](int page) {
            vehicleGlobalControlManager->SetVehicleControlType(static_cast<UIVehicleControlType>(page));
        };
        tankControls->changed = [this](int page) { preferenceManager->SaveValue(TankKey, page == 0); };
        Show();
    }
    void OnEnabled() override {
        if (IsStarted()) Show();
    }
    void Show() {
        carControls->Show(static_cast<int>(vehicleGlobalControlManager->GetCurrentControlType()));
        tankControls->Show(preferenceManager->LoadValue(TankKey, true) ? 0 : 1);
        ShowTab(true);
    }
    void ShowTab(bool isOfCars) {
        carTab->SetChosen(isOfCars);
        tankTab->SetChosen(!isOfCars);
        carControls->Owner().SetActive(isOfCars);
        tankControls->Owner().SetActive(!isOfCars);
    }
    void HANDLER(CarTabClicked)() { ShowTab(true); }
    void HANDLER(TankTabClicked)() { ShowTab(false); }
};

}  // namespace Vontra::Zan::Global::Options
