#pragma once

#include "core/Manager.h"
#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::SectorManager {

/// On a root object of a location: names those of its things that a manager looks after while their sector is active.
template <class T>
class SectorHelper : public Component {
    std::vector<Ref<T>> FIELD(elements);  ///< none: all that are below this object

public:
    std::vector<Ref<T>> GetAllObjects() {
        if (!elements.empty()) return elements;
        std::vector<Ref<T>> all;
        ForEachComponent<T>(Owner(), Inactive::Included, [&](T& each) { all.emplace_back(&each); });
        return all;
    }
};

}  // namespace Vontra::Zan::Mission::SectorManager

namespace Vontra {
using Zan::Mission::SectorManager::SectorHelper;
}
