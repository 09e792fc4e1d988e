#include <sstream>
#include <stdexcept>

#include "core/Manager.h"
#include "engine/objects/Search.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/testing/TemplateCheck.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::Localization {

/// Shows the text beside it in the player's language: {Text: "PER MONTH", LocalizedText: {}}
class LocalizedText final : public Component, public virtual IPostResolved, public Checkable {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;

    Text* uiText = nullptr;
    std::string keyString;

    void PostResolved() override {
        uiText = FindComponent<Text>(Owner());
        if (!uiText) throw std::logic_error("a LocalizedText needs a Text beside it: " + Owner().Path());
        keyString = uiText->GetText();
        if (keyString.empty()) return;  // others write it
        Translate();
        localizationManager->AddListener<LanguageChangedEvent>(On<&LocalizedText::Translate>(this));  // as long as it lives
    }
    /// A misspelt key would be an empty label.
    std::string Complaint(const KnownNames& names) const override {
        const Text* const text = FindComponent<Text>(Owner());
        if (!text) return "it needs a Text beside it";
        std::stringstream keys(text->GetText());
        for (std::string key; std::getline(keys, key, '~');) {
            const bool isBlank = key.find_first_not_of(' ') == std::string::npos;
            if (const std::string complaint = isBlank ? "" : names.Complaint("Text", key); !complaint.empty())
                return complaint;
        }
        return {};
    }
    void Translate() { uiText->SetText(localizationManager->Translate(keyString)); }
};

}  // namespace Vontra::Zan::Global::Localization
