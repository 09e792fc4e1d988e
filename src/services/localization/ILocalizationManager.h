#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "services/localization/LanguageType.h"

namespace Vontra::Zan::Global::Localization {

struct LanguageChangedEvent : BaseEvent {};
struct LanguageChangedEventParametrs {};

/// Texts for the player, in his language. Code and scenes name them by keys.
class ILocalizationManager : public virtual IBean,
                             public virtual IEventController<LanguageChangedEvent, LanguageChangedEventParametrs> {
public:
    /// "PER MONTH" is one key. "~YES~ ~NO~" are two, with a blank between their texts. What has no text is left out.
    virtual std::string Translate(const std::string& text) = 0;

    virtual LanguageType GetCurrentLanguageType() const = 0;
    /// From then on, and from run to run. Throws a DataError, and nothing changes, when its texts can't be read.
    virtual void ChangeLanguage(LanguageType newLanguage) = 0;
    virtual std::vector<LanguageType> GetAvaibleLanguages() const = 0;
    /// As those who speak it write it. Throws for None.
    virtual std::string GetLanguageName(LanguageType language) const = 0;
};

}  // namespace Vontra::Zan::Global::Localization

namespace Vontra {
using namespace Zan::Global::Localization;
}
