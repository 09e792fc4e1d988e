#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/platform/consent/ConsentForm.h"
#include "services/privacypolicy/ApplicationStartManager.h"
#include "services/privacypolicy/PrivacyPolicyPrefs.h"

namespace Vontra::Zan::Common::PrivacyPolicy {

using namespace PrivacyPolicyKeysContainer;

/// Where the law gives the player a form about his data, that comes in place of the game's own policy.
class ConsentManager final : public Component {
    COMPONENT()

    Ref<ApplicationStartManager> FIELD(applicationStartManager);

    void OnStarted() override {
        GetWorld().Get<ConsentForm>().Update([this](const std::string& error) { OnUpdated(error); });
    }

    void OnUpdated(const std::string& error) {
        auto& preferences = GetWorld().Get<Preferences>();
        if (!error.empty()) {
            LogInfo("OnConsentInfoUpdateFailure");
            LogWarning(error);
            return Continue(PrivacyPolicyPrefs::GetBool(preferences, EuropeanUserKey));
        }
        auto& form = GetWorld().Get<ConsentForm>();
        const bool isAvailable = form.IsAvailable();
        LogInfo("OnConsentInfoUpdateSuccess");
        LogInfo(std::string("IsConsentFormAvailable = ") + (isAvailable ? "True" : "False"));
        PrivacyPolicyPrefs::SetBool(preferences, EuropeanUserKey, isAvailable);
        if (!isAvailable) return Continue(false);
        form.ShowIfRequired([this](const std::string& failure) {
            LogInfo("OnConsentFormDismissed");
            if (!failure.empty()) LogWarning(failure);
            Continue(true);
        });
    }

    void Continue(bool isEuropeanUser) const {
        isEuropeanUser ? applicationStartManager->LoadMainScene() : applicationStartManager->Init();
    }
};

}  // namespace Vontra::Zan::Common::PrivacyPolicy
