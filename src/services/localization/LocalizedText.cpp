#include <stdexcept>

#include "core/Manager.h"
#include "engine/objects/Search.h"
#include "engine/ui/Text.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::Localization {

/// Shows the text beside it in the player's language: {Text: "PER MONTH", LocalizedText: {}}
class LocalizedText final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;

    Text* uiText = nullptr;
    std::string keyString;

    void PostResolved() override {
        uiText = FindComponent<Text>(Owner());
        if (!uiText) throw std::logic_error("a LocalizedText needs a Text beside it: " + Owner().Path());
        keyString = uiText->GetText();
        Translate();
        localizationManager->AddListener<LanguageChangedEvent>(On<&LocalizedText::Translate>(this),
                                                               EventContextType::Global);  // as long as it lives
    }
    void Translate() { uiText->SetText(localizationManager->Translate(keyString)); }
};

}  // namespace Vontra::Zan::Global::Localization
