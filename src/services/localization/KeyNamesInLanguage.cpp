#include "core/Manager.h"
#include "engine/objects/World.h"
#include "engine/ui/Widgets.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::Localization {

namespace {

struct NamedKey {
    Key FIELD(key);
    std::string FIELD(name, "", "Text");
};

}  // namespace

/// Has the keys on the screen called as the player's language calls them.
class KeyNamesInLanguage final : public Component, public virtual IPostResolved {
    COMPONENT()
    std::vector<NamedKey> FIELD(keys);

    Inject<ILocalizationManager> localizationManager;

    void PostResolved() override {
        Translate();
        localizationManager->AddListener<LanguageChangedEvent>(On<&KeyNamesInLanguage::Translate>(this));
    }
    void Translate() {
        std::map<Key, std::string> names;
        for (const NamedKey& each : keys) names[each.key] = localizationManager->Translate(each.name);
        GetWorld().Get<Widgets>().SetKeyNames(std::move(names));
    }
};

}  // namespace Vontra::Zan::Global::Localization
