#pragma once

#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Content {

/// Settings of a manager that lives as long as the game.
struct ManagerConfigInfo : IInfo {
    RECORD()
};

}  // namespace Vontra::Zan::Global::Content

namespace Vontra {
using namespace Zan::Global::Content;
}
