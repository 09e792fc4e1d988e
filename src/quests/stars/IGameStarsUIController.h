#pragma once

#include "core/events/IEventController.h"
#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::RewardUI {

struct GameStarsViewEvent : BaseEvent {};
struct CloseGameStarsViewEvent : GameStarsViewEvent {};  ///< he has seen them
struct GameStarsViewEventParametrs {};

/// Lights the stars one by one, and counts the score up.
class IGameStarsUIController : public virtual IUIController,
                               public virtual IEventController<GameStarsViewEvent, GameStarsViewEventParametrs> {
public:
    virtual void SetScore(int score) = 0;
    /// Begins to light them.
    virtual void SetActivateStars(int stars) = 0;
    virtual void PanelClicked() = 0;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
