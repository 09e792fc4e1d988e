#include "services/tutorial/BaseTutorialAgent.h"

namespace Vontra::Zan::Mission::Tutorial {

/// Its hint stays until the quest goes on.
class SimpleHintTutorialAgent final : public BaseTutorialAgent {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::Tutorial
