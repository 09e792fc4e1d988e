#pragma once

#include "core/container/Bean.h"
#include "core/events/Listener.h"
#include "engine/objects/Search.h"
#include "engine/objects/Template.h"

namespace Vontra::Zan::Common::Pool {

/// Lends copies of templates, so that little has to be made and destroyed while the game runs. Copies that wait are
/// inactive. Each template has a pool of its own, of 100 copies at most unless its list says otherwise. Those that were
/// made ahead stay; others go when nobody has needed them for five minutes. Whoever takes one finds its fields as the
/// template has them, whatever the last user did.
///
/// The game and each mission have their own pool manager: what a mission takes and doesn't give back goes with it.
class IPoolManager : public virtual IBean {
public:
    /// Makes copies ahead of need. Does nothing when there is such a pool already.
    virtual void InitPoolingPrefab(const Template& prefab, int initialCount) = 0;

    /// A root object of this manager's scene. Throws when as many are in use as there may be.
    Object& GetFromPool(const Template& prefab, Vec3 position = {}, Quat rotation = {}) {
        return Take(prefab, position, rotation);
    }
    /// Its component of that kind, or null.
    template <class T>
    T* GetFromPool(const Template& prefab, Vec3 position = {}, Quat rotation = {}) {
        return FindComponent<T>(Take(prefab, position, rotation));
    }
    /// Put right into a widget, where it has the place that its template says.
    template <class T>
    T* GetFromPool(const Template& prefab, Object& uiPlaceholder) {
        return FindComponent<T>(Take(prefab, uiPlaceholder));
    }

    /// Whether it is in a pool now. What never came from one stays as it is.
    virtual bool ReturnToPool(Object* obj) = 0;
    bool ReturnToPool(const Component* objComponent) { return ReturnToPool(OwnerOf(objComponent)); }
    /// After some game time, unless this use of it has ended before. False when it isn't in use.
    virtual bool ReturnToPoolWithDelay(Object* obj, float timeDelay) = 0;
    bool ReturnToPoolWithDelay(const Component* objComponent, float timeDelay) {
        return ReturnToPoolWithDelay(OwnerOf(objComponent), timeDelay);
    }
    /// Called once, when the object goes back; the newest is called first. False when it isn't in use.
    virtual bool AddBeforeReturnEvent(Object* obj, const ListenerOf<Object*>& poolEvent) = 0;

    /// None when the object isn't in use.
    virtual Template PrefabOf(const Object* obj) const = 0;

protected:
    virtual Object& Take(const Template& prefab, Vec3 position, Quat rotation) = 0;
    virtual Object& Take(const Template& prefab, Object& uiPlaceholder) = 0;

private:
    static Object* OwnerOf(const Component* component) { return component ? &component->Owner() : nullptr; }
};

}  // namespace Vontra::Zan::Common::Pool

namespace Vontra {
using namespace Zan::Common::Pool;
}
