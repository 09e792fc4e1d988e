/*
 * Fills a list of volume rows and a language dropdown each time it opens. The dropdown deals in
 * positions, not languages, so showing and changing a language both depend on the order of the
 * localization manager's list. A change of language also fills the volume rows again.
 */
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/layout/Rows.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/panelmanager/IReturnablePanel.h"
#include "services/sound/ISoundVolumeManager.h"
#include "standins/menu/VolumeRow.h"
#include "ui/options/IOptionsUIView.h"

namespace Vontra::StandIns {

/// Language and volumes: there is nothing else to be set yet.
class OptionsScreen final : public BaseView, public virtual IOptionsUIView, public virtual IReturnablePanel {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;

    Ref<Rows> PART(rows);
    Ref<Dropdown> PART(language);

    ViewType GetViewType() const override { return ViewType::Content; }
    void SetPanelStatus(const ReturnablePanelStatus*) override {}

    void Open() override {
        BaseView::Open();
        ShowVolumes();
        ShowLanguages();
    }
    void ShowVolumes() {
        using Volumes = ISoundVolumeManager;
        // Each entry pairs a caption with the getter and setter of one volume, so a further volume
        // needs just one more entry. The array ends with this call: a row has to copy what it
        // wants to keep.
        const VolumeRow::Volume volumes[] = {
            {"Music volume", &Volumes::GetMusicVolume, &Volumes::SetMusicVolume},
            {"Effect volume", &Volumes::GetEffectVolume, &Volumes::SetEffectVolume},
            {"Voices volume", &Volumes::GetVoicesVolume, &Volumes::SetVoicesVolume},
            {"Radio volume", &Volumes::GetRadioVolume, &Volumes::SetRadioVolume},
            {"Sound volume", &Volumes::GetSoundVolume, &Volumes::SetSoundVolume},
        };
        rows->Show<VolumeRow>(volumes, [&](VolumeRow& row, const VolumeRow::Volume& volume) { row.Show(volume); });
    }

    void ShowLanguages() {
        std::vector<std::string> names;
        const std::vector<LanguageType> languages = localizationManager->GetAvaibleLanguages();
        for (const LanguageType each : languages) names.push_back(localizationManager->GetLanguageName(each));
        // The names stand in the same order as the languages, which lets a position in the
        // dropdown serve as an index into both.
        language->SetOptions(std::move(names));
        for (size_t i = 0; i < languages.size(); ++i) {
            // With three languages and the second one current, the loop sets the value 1. If the
            // current one isn't in the list, no value is set.
            if (languages[i] == localizationManager->GetCurrentLanguageType()) language->SetValue(static_cast<int>(i));
        }
    }
    void HANDLER(LanguageChanged)(int index) {
        // The list is fetched anew, so it must still have the order it had in ShowLanguages, and
        // the index must lie within it.
        localizationManager->ChangeLanguage(localizationManager->GetAvaibleLanguages()[index]);
        // Must follow the change, so that the rows are filled with the new language already set.
        ShowVolumes();
    }
};

}  // namespace Vontra::StandIns
