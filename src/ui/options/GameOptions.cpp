#include <algorithm>
#include <optional>
#include <utility>

#include "core/Manager.h"
#include "engine/objects/Time.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Dropdown.h"
#include "services/localization/ILocalizationManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "ui/options/IQualityManager.h"
#include "ui/options/SliderRow.h"

namespace Vontra::Zan::Global::Options {

/// How he wants to see, read and aim.
class GameOptions final : public Component {
    COMPONENT()

    static constexpr double DelayApplyQualitySettings = 0.3;  // s, in which the banner appears

    Inject<IQualityManager> qualityManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IPreferenceManager> preferenceManager;

    Ref<Dropdown> PART(graphicQualityDropdown);
    Ref<Dropdown> PART(languageDropdown);
    Ref<Slider> PART(autoUseConsumables);
    Ref<Slider> PART(aimAssistSlider);
    Ref<SliderRow> PART(cameraSensitivity);
    Ref<Object> PART(applySettingsWaitBanner);

    std::optional<int> nextQuality;  // chosen, but not applied yet
    double applyTime = 0;            // s, unscaled

    void OnStarted() override {
        cameraSensitivity->GetSlider().changed.Listen(
            *this, [this](float value) { preferenceManager->SaveValue("CameraSensitivity", value); });
        Show();
    }
    void OnEnabled() override {
        if (IsStarted()) Show();
    }
    void OnDisabled() override { ApplyQuality(); }
    void Show() {
        applySettingsWaitBanner->SetActive(false);
        ShowQualities();
        ShowLanguages();
        autoUseConsumables->SetSilently(preferenceManager->LoadValue("AutoUseConsumables", true));
        aimAssistSlider->SetSilently(preferenceManager->LoadValue("UseAimAssist", true));
        cameraSensitivity->GetSlider().SetSilently(preferenceManager->LoadValue("CameraSensitivity", 1.f));
    }

    void ShowQualities() {
        std::vector<std::string> names = qualityManager->GetAvailableConfigsName();
        for (std::string& name : names) name = localizationManager->Translate(name);
        const int last = static_cast<int>(names.size()) - 1;
        graphicQualityDropdown->SetOptions(std::move(names));
        graphicQualityDropdown->SetValue(std::min(last, qualityManager->GetCurrentConfigIndex()));
        nextQuality.reset();
    }
    void HANDLER(SetGraphicQuality)(int index) {
        nextQuality = index;
        applyTime = GetTime().UnscaledNow() + DelayApplyQualitySettings;
        applySettingsWaitBanner->SetActive(index != qualityManager->GetCurrentConfigIndex());
    }
    void OnFrame() override {
        if (GetTime().UnscaledNow() >= applyTime) ApplyQuality();
    }
    void ApplyQuality() {
        if (!nextQuality) return;
        qualityManager->SetConfig(*std::exchange(nextQuality, std::nullopt));
        applySettingsWaitBanner->SetActive(false);
    }

    void ShowLanguages() {
        const std::vector<LanguageType> languages = localizationManager->GetAvaibleLanguages();
        std::vector<std::string> names;
        for (const LanguageType each : languages) names.push_back(localizationManager->GetLanguageName(each));
        languageDropdown->SetOptions(std::move(names));
        const auto current = std::ranges::find(languages, localizationManager->GetCurrentLanguageType());
        if (current != languages.end()) languageDropdown->SetValue(static_cast<int>(current - languages.begin()));
    }
    void HANDLER(SetLanguage)(int index) {
        const LanguageType language = localizationManager->GetAvaibleLanguages()[index];
        if (language == localizationManager->GetCurrentLanguageType()) return;
        localizationManager->ChangeLanguage(language);
        ShowQualities();
    }

    void HANDLER(SetAutoUseConsumablesEnabled)(float value) {
        preferenceManager->SaveValue("AutoUseConsumables", value >= 1);
    }
    void HANDLER(ToggleUseAutoAim)(float value) { preferenceManager->SaveValue("UseAimAssist", value >= 1); }
};

}  // namespace Vontra::Zan::Global::Options
