#pragma once

#include "core/collections/OrderedMap.h"
#include "core/container/Bean.h"
#include "core/container/BeanTable.h"
#include "core/events/Listener.h"
#include "engine/objects/Template.h"

namespace Vontra::Bindora::Core {

class BaseBindoraContext;

/// A pool of copies of one template.
struct PoolConfig {
    Template Prefab;
    int MaximumCount = 100;  ///< in use at once
    int ItemsInUse = 0;
    Object* Wrapper = nullptr;   ///< what waiting copies hang below
    std::vector<Object*> stock;  ///< the last one is taken next
};

/// Where a prototype comes to stand in the world, and whose slave it is: it sees its master's beans and goes with it.
struct PrototypePlace {
    Vec3 position;
    Quat rotation;
    Object* parent = nullptr;
    Object* master = nullptr;
};

/// What a listener to the return of a prototype gets.
struct ReturnParametrs {
    Object* poolingObject;
    IBean* bean;  ///< the one that was named with the listener
};

/// The prototypes of a container: pooled copies of templates, whose beans find each other before all others.
class PrototypePools {
public:
    explicit PrototypePools(BaseBindoraContext& context) : context(context) {}

    /// At least one copy is made at once: it shows what beans the template has.
    PoolConfig& InitPoolingPrefab(const Template& prefab, int initialCount = 2);

    /// From the first pool whose template has such a bean. Null when as many are in use as there may be.
    template <class T>
    T* CreatePrototype(const PrototypePlace& place = {}) {
        return static_cast<T*>(GetFromPool(PoolOf(typeid(T)), typeid(T), place));
    }
    /// Makes the pool when there is none. Null also when the template has no such bean.
    template <class T>
    T* CreatePrototypeFromPrefab(const Template& prefab, const PrototypePlace& place = {}) {
        return static_cast<T*>(GetFromPool(PoolOf(prefab), typeid(T), place));
    }

    // What follows is false or null, and nothing happens, when the object is no prototype in use.

    bool ReturnBean(const Object* beanObject);
    bool ReturnBeanWithDelay(const Object* beanObject, float seconds);
    /// The listener is called once, when the object goes back; the newest is called first.
    bool AddBeforeReturnEvent(const Object* beanObject, const ListenerOf<ReturnParametrs>& listener,
                              IBean* bean = nullptr);
    bool MakeBeanKnowALoss(IKnowALoss& bean, const Object* lossingObject, IBean* lossingBean = nullptr);
    /// The prototype that a bean is part of.
    Object* GetOwnGameObject(const IBean* bean) const;
    const Object* MasterOf(const Object& beanObject) const;
    std::vector<const Object*> SlavesOf(const Object& beanObject) const;
    const BeanTable* BeansOf(const Object& beanObject) const;
    Template PrefabOf(const Object* beanObject) const;

    /// One that waits for its first or next use.
    bool IsInStock(const Object& object) const;
    bool Provides(const std::type_info& type) const { return beanToPoolConfig.Find(&type); }
    std::vector<const Object*> ItemsInUse() const;  ///< in the order in which they were taken

private:
    struct BeforeReturn {
        ListenerOf<ReturnParametrs> listener;
        IBean* bean;
        Ref<IKnowALoss> watcher;  // in place of the listener
        int watcherUse = 0;       // 0: the watcher is no prototype
    };
    /// The time from a prototype's hand-out to its return.
    struct Use {
        int number = 0;
        Ref<Object> object;
        PoolConfig* pool = nullptr;
        const Object* master = nullptr;
        std::vector<Component*> components;
        BeanTable beans;
        std::vector<const Object*> slaves;
        std::vector<BeforeReturn> events;
        bool returning = false;
    };

    /// Null for what is no prototype in use, or was destroyed by others.
    Use* FindUse(const Object* beanObject);
    const Use* FindUse(const Object* beanObject) const {
        return const_cast<PrototypePools*>(this)->FindUse(beanObject);
    }
    void ForgetDestroyed();
    PoolConfig& PoolOf(const std::type_info& type) const;
    PoolConfig& PoolOf(const Template& prefab);
    void FillStock(PoolConfig& pool, int count);
    void* GetFromPool(PoolConfig& pool, const std::type_info& type, const PrototypePlace& place);
    void InvokeEvents(Use& use);

    BaseBindoraContext& context;
    OrderedMap<const engine::TemplateData*, PoolConfig> poolConfigs;
    MultiMap<const std::type_info*, PoolConfig*> beanToPoolConfig;
    OrderedMap<const Object*, Use> itemsInUse;
    int lastUse = 0;
};

}  // namespace Vontra::Bindora::Core
