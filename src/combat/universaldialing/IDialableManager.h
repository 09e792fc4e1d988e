#pragma once

#include "core/container/Bean.h"
#include "core/runtimeid/RuntimeID.h"

namespace Vontra::Zan::Mission::UniversalDialing {

/// A manager that takes effects on the things that it holds, each named by its id. What it can do with them is told by
/// the interfaces that derive from this one. Wherever two ids are given, the first is of who receives the effect, the
/// other of who causes it; -1: nobody.
class IDialableManager : public virtual IBean, public virtual ICheckID {};

}  // namespace Vontra::Zan::Mission::UniversalDialing

namespace Vontra {
using namespace Zan::Mission::UniversalDialing;
}
