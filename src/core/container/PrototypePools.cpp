/*
 * Hands out pooled copies of templates and takes them back. GetFromPool moves a copy from its
 * pool's stock into `itemsInUse`, where a Use holds its beans, master, slaves and events until
 * ReturnBean ends it and puts the copy back. Each pool's ItemsInUse counts its entries in that
 * map, so the two have to change together. The other methods go through FindUse, which hides
 * copies that were destroyed meanwhile; their entries stay until ForgetDestroyed clears them at
 * the next hand-out.
 */
#include "core/container/PrototypePools.h"

#include <algorithm>

#include "core/container/BaseBindoraContext.h"
#include "core/container/Exceptions.h"
#include "core/container/PostResolve.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Scene.h"

namespace Vontra::Bindora::Core {

namespace {

/// Those of one class stand together, where the first of them came.
std::vector<Component*> CollectBeans(const Object& object) {
    std::vector<Component*> beans;
    ForEachComponent<IBean>(object, Inactive::Included, [&](IBean& bean) {
        auto* const component = &dynamic_cast<Component&>(bean);
        // Searches from the back for the last bean of the same class; base() of that reverse
        // iterator is the place just behind it. Beans that come as A1, B1, A2 end up as A1, A2,
        // B1.
        const auto last = std::find_if(beans.rbegin(), beans.rend(),
                                       [&](const Component* other) { return typeid(*other) == typeid(*component); });
        beans.insert(last == beans.rend() ? beans.end() : last.base(), component);
    });
    return beans;
}

}  // namespace

PrototypePools::Use* PrototypePools::FindUse(const Object* beanObject) {
    Use* const use = itemsInUse.Find(beanObject);
    return use && use->object ? use : nullptr;
}

void PrototypePools::ForgetDestroyed() {
    // The keys are collected first, so that the map isn't changed while it is walked.
    std::vector<const Object*> destroyed;
    for (const auto& [object, use] : itemsInUse) {
        if (!use.object) destroyed.push_back(object);
    }
    for (const Object* object : destroyed) {
        // The count goes down before the entry is removed, because the entry is what leads to the
        // pool. A destroyed copy doesn't go back to the stock.
        --itemsInUse.Find(object)->pool->ItemsInUse;
        itemsInUse.Remove(object);
    }
}

PoolConfig& PrototypePools::InitPoolingPrefab(const Template& prefab, int initialCount) {
    const std::string& name = prefab.Name();
    if (!poolConfigs.Add(prefab.Data(), {prefab})) throw BindoraException("There is a pool named " + name + " already");
    // `beanToPoolConfig` and each Use keep pointers to this element, so a pool has to stay where
    // it is in `poolConfigs`.
    PoolConfig& pool = *poolConfigs.Find(prefab.Data());
    pool.Wrapper = &context.Owner().GetScene().Create(name + "_Pool", &context.Owner());
    FillStock(pool, initialCount);
    // The first copy speaks for the whole template: the pool is registered under the types of its
    // beans, and PoolOf finds it by them.
    for (Component* bean : CollectBeans(*pool.stock.at(0))) {
        for (const TypedPointer& each : AsEachType(dynamic_cast<void*>(bean), typeid(*bean), typeid(Component))) {
            beanToPoolConfig.Add(each.type, &pool);
        }
    }
    return pool;
}

void PrototypePools::FillStock(PoolConfig& pool, int count) {
    while (count-- > 0) {
        Object& copy = context.InstatiateGameObject(pool.Prefab, {}, {}, *pool.Wrapper);
        copy.SetActive(false);
        pool.stock.push_back(&copy);
    }
}

PoolConfig& PrototypePools::PoolOf(const std::type_info& type) const {
    if (PoolConfig* const* pool = beanToPoolConfig.Find(&type)) return **pool;
    throw NoSuchBeanException("Cannot allocate prefab with provided IBean: " + TypeName(type));
}

PoolConfig& PrototypePools::PoolOf(const Template& prefab) {
    PoolConfig* const known = poolConfigs.Find(prefab.Data());
    return known ? *known : InitPoolingPrefab(prefab);
}

void* PrototypePools::GetFromPool(PoolConfig& pool, const std::type_info& type, const PrototypePlace& place) {
    // Must come before the limit is worked out, or destroyed copies would still count as in use.
    ForgetDestroyed();
    // An empty stock grows by as many copies as are in use, up to the limit. With a limit of 100,
    // 2 in use add 2 and 32 add 32, but 64 add only 36.
    if (pool.stock.empty()) FillStock(pool, std::min(pool.ItemsInUse, pool.MaximumCount - pool.ItemsInUse));
    if (pool.stock.empty()) return nullptr;
    Object* const object = pool.stock.back();
    pool.stock.pop_back();
    object->SetParent(place.parent);
    object->Pose().SetPose(place.position, place.rotation);

    Use& use = itemsInUse[object];
    // Numbers start at 1, which leaves 0 to mean "no prototype" in a BeforeReturn. Each hand-out
    // gets a new number, so a later use of the same object can be told from this one.
    use = {++lastUse, object, &pool, place.master, CollectBeans(*object)};
    ++pool.ItemsInUse;
    // The master learns of its slave only if it is itself a prototype in use; only then does its
    // return take the slave along.
    if (Use* master = FindUse(place.master)) master->slaves.push_back(object);
    for (Component* bean : use.components) use.beans.Add(*bean);
    const std::vector<Neighbour> asked = use.beans.FindAll(type);

    // InjectBeanFields has run for all beans of the copy before the first of them starts. The
    // object becomes active only after the last start.
    for (Component* bean : use.components) context.InjectBeanFields(*bean);
    // Walks a copy, since a bean's start can run code that takes or returns prototypes and so
    // changes `itemsInUse`.
    for (Component* bean : std::vector(use.components)) {
        StartBean(*bean, dynamic_cast<IPostResolved*>(bean));
    }
    object->SetActive(true);
    return asked.empty() ? nullptr : asked.back().object;
}

bool PrototypePools::ReturnBean(const Object* beanObject) {
    Use* const use = FindUse(beanObject);
    if (!use || use->returning) return false;
    for (Component* bean : use->components) {
        if (auto* returned = dynamic_cast<IPreReturned*>(bean)) returned->PreReturned();
    }
    // From here on, a slave or listener that asks to return this object again gets false instead
    // of starting a second return.
    use->returning = true;
    // Walks a copy, because each slave that goes back erases itself from this list.
    for (const Object* slave : std::vector(use->slaves)) ReturnBean(slave);
    // The listeners run while the object is still active, its fields are still filled and its Use
    // can still be found.
    InvokeEvents(*use);

    Object& object = *use->object;
    object.SetActive(false);
    for (Component* bean : use->components) context.ClearBeanFields(*bean);
    if (Use* master = FindUse(use->master)) std::erase(master->slaves, &object);
    // Fetched before the entry is removed, as `use` must not be touched afterwards.
    PoolConfig& pool = *use->pool;
    itemsInUse.Remove(&object);
    --pool.ItemsInUse;
    pool.stock.push_back(&object);
    object.SetParent(pool.Wrapper);
    object.Pose().SetPosition({});
    return true;
}

bool PrototypePools::ReturnBeanWithDelay(const Object* beanObject, float seconds) {
    const Use* const use = FindUse(beanObject);
    if (!use) return false;
    context.After(seconds, [this, beanObject, number = use->number] {
        // The object may have gone back early and been handed out again. If the delay was set in
        // use 5 and the object is now in use 9, the numbers differ and the new use goes on
        // undisturbed.
        const Use* const current = FindUse(beanObject);
        if (current && current->number == number) ReturnBean(beanObject);
    });
    return true;
}

bool PrototypePools::AddBeforeReturnEvent(const Object* beanObject, const ListenerOf<ReturnParametrs>& listener,
                                          IBean* bean) {
    Use* const use = FindUse(beanObject);
    if (!use) return false;
    // The same listener may be added once for each bean that it names; an exact repeat is dropped,
    // and the answer is still true.
    const auto isSame = [&](const BeforeReturn& other) { return other.listener == listener && other.bean == bean; };
    if (std::none_of(use->events.begin(), use->events.end(), isSame)) use->events.push_back({listener, bean, {}});
    return true;
}

bool PrototypePools::MakeBeanKnowALoss(IKnowALoss& bean, const Object* lossingObject, IBean* lossingBean) {
    Use* const use = FindUse(lossingObject);
    if (!use) return false;
    const Use* const own = FindUse(GetOwnGameObject(&bean));
    // Remembers in which use the watcher was when it asked, so that InvokeEvents can tell whether
    // it is still the same one.
    use->events.push_back({{}, lossingBean, &bean, own ? own->number : 0});
    return true;
}

void PrototypePools::InvokeEvents(Use& use) {
    // Takes the events out of the Use, so that listeners can add others without changing the list
    // being walked. Those that they add to this object are not called.
    const std::vector<BeforeReturn> events = std::exchange(use.events, {});
    for (size_t i = events.size(); i-- > 0;) {
        const BeforeReturn& event = events[i];
        Guard(context, "before-return event", [&] {
            const ReturnParametrs parameters{use.object.Get(), event.bean};
            if (event.watcher) {
                const Use* const own = FindUse(GetOwnGameObject(event.watcher.Get()));
                // A watcher from use 4 that has since been handed out again as use 7 isn't told.
                // One that is no prototype compares 0 with 0 and is.
                if (event.watcherUse == (own ? own->number : 0)) event.watcher->KnowALoss(*use.object, event.bean);
            } else if (!event.listener.IsGone()) {
                event.listener.Call(&parameters);
            }
        });
    }
}

Object* PrototypePools::GetOwnGameObject(const IBean* bean) const {
    const auto* const component = dynamic_cast<const Component*>(bean);
    // Climbs from the bean's owner to the nearest object in use, so a bean deep inside a prototype
    // finds it too. A null bean, or one that is no component, gives null.
    for (Object* place = component && !itemsInUse.IsEmpty() ? &component->Owner() : nullptr; place;
         place = place->Parent()) {
        if (FindUse(place)) return place;
    }
    return nullptr;
}

const Object* PrototypePools::MasterOf(const Object& beanObject) const {
    const Use* const use = FindUse(&beanObject);
    return use ? use->master : nullptr;
}

std::vector<const Object*> PrototypePools::SlavesOf(const Object& beanObject) const {
    const Use* const use = FindUse(&beanObject);
    return use ? use->slaves : std::vector<const Object*>();
}

const BeanTable* PrototypePools::BeansOf(const Object& beanObject) const {
    const Use* const use = FindUse(&beanObject);
    // The table is part of the Use, so the pointer is good only until the object goes back.
    return use ? &use->beans : nullptr;
}

bool PrototypePools::IsInStock(const Object& object) const {
    // Waiting copies hang directly below their pool's Wrapper, which FillStock and ReturnBean see
    // to; deeper children don't count.
    return object.Parent() && std::any_of(poolConfigs.begin(), poolConfigs.end(), [&](const auto& each) {
               return each.second.Wrapper == object.Parent();
           });
}

Template PrototypePools::PrefabOf(const Object* beanObject) const {
    const Use* const use = FindUse(beanObject);
    return use ? use->pool->Prefab : Template();
}

std::vector<const Object*> PrototypePools::ItemsInUse() const {
    std::vector<const Object*> objects;
    for (const auto& [object, use] : itemsInUse) {
        // Destroyed copies can still have an entry here until the next hand-out.
        if (use.object) objects.push_back(object);
    }
    return objects;
}

}  // namespace Vontra::Bindora::Core
