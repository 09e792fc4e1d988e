#pragma once

#include <memory>

#include "world/map/IBaseMapInfo.h"
#include "world/map/SpecialMapIconInfo.h"

namespace Vontra::Zan::Mission::Map {

/// A component that sets marks on the map and answers for them: what has an owner can be clicked there.
class IMapMarkOwner {
public:
    virtual ~IMapMarkOwner() = default;
    /// The card of that mark, for the panel that shows records of its kind; or null.
    virtual std::unique_ptr<IBaseMapInfo> GetMapInfo(int id) = 0;
    virtual SpecialMapIconInfo GetSpecialMapIconInfo(int /*id*/) const { return {}; }
    /// The player has selected it.
    virtual void MapIconClicked(int /*id*/) {}
};

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using namespace Zan::Mission::Map;
}
