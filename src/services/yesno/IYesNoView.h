#pragma once

#include "services/panelmanager/IView.h"
#include "services/yesno/YesNoViewConfig.h"

namespace Vontra::Zan::Mission::QuestManager {
enum class CanStartQuestResult;
}

namespace Vontra::Zan::Common::YesNo {

/// Asks the player something; the game waits meanwhile. One question at a time: a new one takes the place of an open
/// one, which is closed without an answer. What a button does comes after the dialog has gone.
class IYesNoView : public virtual IView {
public:
    virtual void OpenWithSpecificConfig(YesNoViewConfig viewConfig) = 0;
    /// "Yes" and "No". The message is a key, too.
    virtual void OpenWithStandardConfig(const std::string& message, Action<void()> yesAction,
                                        Action<void()> noAction) = 0;
    virtual void OpenForNotAvailableQuest(Mission::QuestManager::CanStartQuestResult condition) = 0;
};

}  // namespace Vontra::Zan::Common::YesNo

namespace Vontra {
using namespace Zan::Common::YesNo;
}
