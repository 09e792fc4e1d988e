#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Mission::MiniGame::ATMHacking {

/// A cash machine that can be hacked.
class ATMObject final : public Component {
    DECLARE_COMPONENT()
};

}  // namespace Vontra::Zan::Mission::MiniGame::ATMHacking

namespace Vontra {
using namespace Zan::Mission::MiniGame::ATMHacking;
}
