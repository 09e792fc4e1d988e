#include "core/Manager.h"
#include "quests/tutorial/ITutorialManager.h"

namespace Vontra::StandIns {

/// Nothing is explained yet.
class TutorialManager final : public Component, public virtual ITutorialManager {
    COMPONENT()

    bool IsTutorialActive() const override { return false; }
};

}  // namespace Vontra::StandIns
