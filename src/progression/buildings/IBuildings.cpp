#include "progression/buildings/IBuildings.h"

#include <stdexcept>

namespace Vontra::Zan::Global::Buildings {

Building& IBuildings::Get(const std::string& name) const {
    for (const auto& building : All()) {
        if (building->Name() == name) return *building;
    }
    throw std::runtime_error("Not found container for building with name '" + name + "'");
}

Building* IBuildings::Find(int id) const {
    for (const auto& building : All()) {
        if (building->ID == id) return building.get();
    }
    return nullptr;
}

}  // namespace Vontra::Zan::Global::Buildings
