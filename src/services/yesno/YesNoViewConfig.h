#pragma once

#include <string>

#include "core/Names.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Common::YesNo {

struct YesNoViewButtonConfig {
    bool Disactive = false;            ///< there is no such button
    std::string ButtonTextKey;
    std::string ButtonAdditionalText;  ///< follows the translated text as it is
    bool IsHighlight = false;          ///< what to do, as a rule
    bool IsFirstChoice = false;        ///< keys begin here, and not on the highlighted one
    bool IsVip = false;                ///< in the colour of the subscription
    std::string ButtonSprite;          ///< a drawing before the text; empty: none
    Action<void()> ClickAction;
};

/// A question, or a notice with one button.
struct YesNoViewConfig {
    YesNoViewButtonConfig FirstButtonConfig, SecondButtonConfig;
    Action<void()> CloseButtonAction;
    bool CloseButtonEnable = false;  ///< there is a third way out; without it, to close means the second button
    std::string TopImage;            ///< a drawing above the message; empty: none
    std::string MessageKey;
    bool NotTranslateMessage = false;  ///< MessageKey is the message
};

}  // namespace Vontra::Zan::Common::YesNo

namespace Vontra {
using namespace Zan::Common::YesNo;
}
