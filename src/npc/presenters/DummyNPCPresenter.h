#pragma once

#include "npc/presenters/BaseNPCPresenter.h"

namespace Vontra::Zan::Mission::NPC {

/// Carries who waits, or walks about.
class DummyNPCPresenter final : public BaseNPCPresenter {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::NPC
