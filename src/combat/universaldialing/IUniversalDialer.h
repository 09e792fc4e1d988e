#pragma once

#include <typeinfo>

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::UniversalDialing {

/// Finds the manager that holds a thing: `universalDialer->Dial<IHitReceiverManager>(id).Hit(id, ...)`. Ask anew each
/// time: things change hands. When nobody holds it, the call goes to one who does nothing.
class IUniversalDialer : public virtual IBean {
public:
    template <class T>
    T& Dial(int checkId) const {
        return *static_cast<T*>(Dial(typeid(T), checkId));
    }

protected:
    virtual void* Dial(const std::type_info& capability, int checkId) const = 0;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing

namespace Vontra {
using namespace Zan::Mission::UniversalDialing;
}
