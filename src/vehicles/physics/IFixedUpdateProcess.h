#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Something more that a vehicle moves in each of its steps.
class IFixedUpdateProcess {
public:
    virtual ~IFixedUpdateProcess() = default;
    virtual void FixedUpdateProcess() = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
