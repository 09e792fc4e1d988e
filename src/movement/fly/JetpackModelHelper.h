#pragma once

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Actor::FlyActor {

/// At the root of a jetpack's model.
class JetpackModelHelper final : public Component {
    COMPONENT()
public:
    /// With the triggers "Open" and "Close".
    Animator& GetAnimator() const { return *FindComponent<Animator>(Owner()); }

    std::vector<Ref<Object>> FIELD(particlePoints);  ///< where its flames come out
};

}  // namespace Vontra::Zan::Mission::Actor::FlyActor
