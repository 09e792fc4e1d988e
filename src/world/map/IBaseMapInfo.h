#pragma once

#include <string>

#include "core/Names.h"

namespace Vontra::Zan::Global::Map {

/// What the map tells of a mark that was selected. Each kind has a panel of its own.
struct IBaseMapInfo {
    virtual ~IBaseMapInfo() = default;

    std::string Name;
    std::string IconSprite;
    std::string Description;
};

}  // namespace Vontra::Zan::Global::Map

namespace Vontra {
using namespace Zan::Global::Map;
}
