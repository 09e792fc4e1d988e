#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Common::Pool {

/// A component of a pooled object that is told of each use. It stands on the template's root, not on a child.
class IInitable {
public:
    virtual ~IInitable() = default;
    virtual void Init() = 0;    ///< taken, and active already
    virtual void DeInit() = 0;  ///< given back, and inactive already
};

}  // namespace Vontra::Zan::Common::Pool

namespace Vontra {
using namespace Zan::Common::Pool;
}
