#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Map {

/// Answers for what is selected on the map.
class IMapUIController : public virtual IBean {
public:
    /// On the map, which opens for it, also over the game.
    virtual void SelectMark(int id) = 0;
    /// The one that has to grow for that level of the mechanic.
    virtual void SelectBuildingByMechanicLevel(const std::string& mechanicName, int mechanicLevel) = 0;
    /// What the selected mark stands for has changed.
    virtual void RefreshLastMapInfo() = 0;
};

}  // namespace Vontra::Zan::Global::Map

namespace Vontra {
using namespace Zan::Global::Map;
}
