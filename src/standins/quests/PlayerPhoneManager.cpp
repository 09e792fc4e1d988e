#include "core/Manager.h"
#include "quests/phone/IPlayerPhoneManager.h"

namespace Vontra::StandIns {

/// Nobody calls yet.
class PlayerPhoneManager final : public Component, public virtual IPlayerPhoneManager {
    COMPONENT()

    void AnswerCall() override {}
    void CancelIncomingCall() override {}
};

}  // namespace Vontra::StandIns
