#include <algorithm>

#include "core/Manager.h"
#include "market/customization/Customization.h"
#include "market/customization/ICustomizationUIController.h"
#include "market/customization/ICustomizationUIView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/preferences/IPreferenceManager.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Global::Market {

/// Asks one question after the other, and then begins the game.
class CustomizationUIController final : public BaseUIController, public virtual ICustomizationUIController {
    COMPONENT()

    std::vector<Customization> FIELD(customizations);

    Inject<ICustomizationUIView> view;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMapManager> mapManager;

    size_t currentCustomization = 0;
    CustomizationType customizationType = CustomizationType::None;  // the answer so far

    const Customization& Current() const { return customizations[currentCustomization]; }

    void OnOpen() override {
        BaseUIController::OnOpen();
        currentCustomization = 0;
        preferenceManager->SaveValue(ICustomizationUIView::IsCustomizing, true);
        InitCustomization();
    }
    void InitCustomization() {
        std::vector<CustomizationInfo> infos = Current().customizationInfos;
        for (CustomizationInfo& info : infos) {
            info.Title = localizationManager->Translate(info.Title);
            info.Description = localizationManager->Translate(info.Description);
        }
        view->Init(localizationManager->Translate(Current().title), Current().previewType, currentCustomization > 0);
        view->CreateButtons(infos, [this](const CustomizationInfo& info) { SetCustomizationInfo(info); });
        const auto saved = preferenceManager->LoadValue(Current().saveKey, infos.front().Type);
        const auto chosen = std::ranges::find(infos, saved, &CustomizationInfo::Type);
        SetCustomizationInfo(chosen == infos.end() ? infos.front() : *chosen);
    }
    /// Saved at once, since the figure beside it looks there.
    void SetCustomizationInfo(const CustomizationInfo& info) {
        customizationType = info.Type;
        preferenceManager->SaveValue(Current().saveKey, customizationType);
        view->UpdateView(info, Current().previewType);
    }
    void OnSelectButtonClick() override {
        preferenceManager->SaveValue(Current().saveKey, customizationType);
        preferenceManager->SaveValue(ICustomizationUIView::IsCustomizing, false);
        preferenceManager->EmergencySave();
        if (++currentCustomization < customizations.size()) return InitCustomization();
        canvasManager->OpenSceneView();
        mapManager->UpdateCustomizedMapIcons();
    }
    void OnBackButtonClick() override {
        if (currentCustomization == 0) return;
        --currentCustomization;
        InitCustomization();
    }
};

}  // namespace Vontra::Zan::Global::Market
