#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Routine.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Slider.h"

namespace Vontra::Zan::Common::PrivacyPolicy {

/// The program's first screen: asks once for the privacy policy, and loads the menu with all that it needs.
class ApplicationStartManager final : public Component {
    COMPONENT()

    std::string FIELD(PolicyLink);  // the page with all of it; empty: there is none
    Ref<Object> PART(privacyPolicyHolder);
    Ref<Object> PART(linkButton);
    Ref<Object> PART(loadingHolder);
    Ref<Slider> PART(fillImage);

public:
    void Init();
    void LoadMainScene();

    void HANDLER(ShowPrivatePolicyClicked)();
    void HANDLER(AcceptButtonClicked)();
    void HANDLER(CloseButtonClicked)();

private:
    /// One third of the bar for each pack, and one for the scene.
    Routine LoadScene();
    void ShowHolder(bool isLoading);
    /// No label does it by itself as long as there is no manager.
    void TranslatePolicy() const;
};

}  // namespace Vontra::Zan::Common::PrivacyPolicy
