#pragma once

#include "core/Names.h"
#include "engine/objects/Object.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A part of a model that can be switched on and off. It may be missing.
class VehiclePart {
public:
    Ref<Object> Root;

    void SetActivePart(bool value) const {
        if (Root) Root->SetActive(value);
    }
    bool IsActivePart() const { return Root && Root->IsActiveInHierarchy(); }
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
