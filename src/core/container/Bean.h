#pragma once

#include <typeinfo>
#include <vector>

#include "core/Names.h"

namespace engine {
class Object;
}

namespace Vontra::Bindora::Core {

using TypeList = std::vector<const std::type_info*>;

/// A component that others get as their neighbour, by any class or interface that it has. Inherit this and every other
/// interface `virtual`: they meet again along the bases.
class IBean {
public:
    virtual ~IBean() = default;
    /// See SINGLETON.
    virtual const std::type_info* SingletonClass() const { return nullptr; }
};

/// A root object of the scene with a component of this very class hands all beans below it to the scene's container.
#define SINGLETON()                                                                                                 \
public:                                                                                                             \
    const std::type_info* SingletonClass() const override { return &typeid(std::remove_cvref_t<decltype(*this)>); } \
                                                                                                                    \
private:

class IPostResolved : public virtual IBean {
public:
    /// The start: all neighbours are there, and those that this one depends on have started.
    virtual void PostResolved() = 0;
    /// Whom to start before this one: `return Dependencies<IPoolManager, ISoundManager>();`. Without a list, all its
    /// injected neighbours. Managers that have each other need one.
    virtual const TypeList* PostResolveDependency() const { return nullptr; }

protected:
    template <class... T>
    static const TypeList* Dependencies() {
        static const TypeList types{&typeid(T)...};
        return &types;
    }
};

class IPreReturned : public virtual IBean {
public:
    /// The prototype that it is part of goes back to its pool.
    virtual void PreReturned() = 0;
};

class IKnowALoss : public virtual IBean {
public:
    /// A prototype that it watches goes back to its pool.
    virtual void KnowALoss(engine::Object& lossGameObject, IBean* lossBean) = 0;
};

}  // namespace Vontra::Bindora::Core

namespace Vontra {
using namespace Bindora::Core;
}
