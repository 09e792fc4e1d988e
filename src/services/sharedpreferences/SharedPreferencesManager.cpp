#include "core/Manager.h"
#include "engine/objects/World.h"
#include "engine/platform/consent/ConsentForm.h"
#include "engine/platform/preferences/Preferences.h"
#include "services/sharedpreferences/ISharedPreferencesManager.h"

namespace Vontra::Zan::Global::SharedPreferences {

class SharedPreferencesManager final : public Component, public virtual ISharedPreferencesManager {
    COMPONENT()

    Inject<engine::Preferences> preferences;

    bool IsEuropeanUser() const override { return preferences->GetInt("EuropeanUserKey") == 1; }

    bool GetPurposeConsent(int purposeId) const override {
        const std::string consents = Text("IABTCF_PurposeConsents");  // "1101": a letter for each purpose
        return purposeId >= 1 && purposeId <= static_cast<int>(consents.size()) && consents[purposeId - 1] == '1';
    }

    std::vector<std::string> GetNonIabVendorConsents() const override {
        const std::string consents = Text("IABTCF_AddtlConsent");  // "2~1033.3234~dv."
        const size_t start = consents.find('~');
        if (start == std::string::npos) return {};
        std::vector<std::string> ids(1);
        for (size_t i = start + 1; i < consents.size() && consents[i] != '~'; ++i) {
            consents[i] == '.' ? ids.emplace_back() : ids.back() += consents[i];
        }
        return ids;
    }

    /// Where there is no form, nobody was asked.
    std::string Text(const std::string& key) const {
        const auto* const form = GetWorld().Find<ConsentForm>();
        return form ? form->Text(key) : "";
    }
};

}  // namespace Vontra::Zan::Global::SharedPreferences
