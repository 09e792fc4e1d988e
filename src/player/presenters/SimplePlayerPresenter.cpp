#include "player/presenters/BasePlayerPresenter.h"

namespace Vontra::Zan::Mission::Player {

/// Only shows the player.
class SimplePlayerPresenter final : public BasePlayerPresenter {
    COMPONENT()
    PlayerModelType UsedModelType() const override { return PlayerModelType::Simple; }
};

}  // namespace Vontra::Zan::Mission::Player
