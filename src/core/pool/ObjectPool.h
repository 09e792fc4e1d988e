#pragma once

#include <memory>
#include <vector>

#include "core/events/Listener.h"
#include "core/pool/IInitable.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"

namespace Vontra::Zan::Common::Pool {

class ObjectPool;

/// The fields of a component as they were when it was made.
class FirstValues {
public:
    explicit FirstValues(Component& component);
    void Restore() const;

private:
    Ref<Component> component;
    std::unique_ptr<Described> values;  // another one of its class, which no object has
};

/// What a copy in a pool knows of itself.
class PooledObject final : public Component {
    COMPONENT()
public:
    Ref<ObjectPool> pool;
    std::vector<Ref<IInitable>> initables;
    std::vector<FirstValues> firstValues;
    // As the template says, whatever its users do to it:
    Vec3 scale;
    Vec2 anchoredPosition;  // of a widget

    int use = 0;            ///< a number for each time that it was taken
    double waitsSince = 0;  ///< s
    bool isTaken = false;
    std::vector<ListenerOf<Object*>> beforeReturn;

private:
    void OnDestroyed() override;
};

/// The copies of one template.
class ObjectPool final : public Tracked {
public:
    ObjectPool() = default;
    /// `above` is what its waiting copies hang below.
    ObjectPool(const Template& prefab, Object& above, int initialCount, int maximumCount);

    const Template& Prefab() const { return prefab; }
    bool IsEmpty() const { return vacant.empty(); }

    void Add();  ///< one more copy that waits
    /// The same, unless there are as many as there may be.
    bool Grow();
    /// The one that came back last, placed and ready. Null when none waits.
    PooledObject* Take(Vec3 position, Quat rotation);
    void PutBack(PooledObject& item);
    /// Destroys the copy that has waited longest if nobody has needed it since then. The first ones stay.
    bool Shrink(double since);

private:
    friend class PooledObject;
    Template prefab;
    Object* wrapper = nullptr;
    std::vector<Ref<PooledObject>> vacant;
    int initialCount = 0, maximumCount = 0, itemsInUse = 0;
};

}  // namespace Vontra::Zan::Common::Pool
