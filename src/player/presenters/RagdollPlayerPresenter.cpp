#include "player/presenters/RagdollPlayerPresenter.h"

#include "player/presenters/PlayerModelHelper.h"

namespace Vontra::Zan::Mission::Player {

Body* RagdollPlayerPresenter::GetRigidbody() const {
    const std::vector<Body*>& bodies = GetModelHelper().Rigidbodies();
    return bodies.empty() ? nullptr : bodies.front();
}

}  // namespace Vontra::Zan::Mission::Player
