#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Map {

/// Answers for what is selected on the map.
class IMapUIController : public virtual IBean {
public:
    /// The map must be open.
    virtual void SelectMark(int id) = 0;
    /// What the selected mark stands for has changed.
    virtual void RefreshLastMapInfo() = 0;
};

}  // namespace Vontra::Zan::Global::Map

namespace Vontra {
using namespace Zan::Global::Map;
}
