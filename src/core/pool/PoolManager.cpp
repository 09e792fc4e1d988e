/*
 * Finds or makes the pool of a template, lends its copies and takes them back. A loan that empties
 * a pool also orders more copies, which a slow update makes one at a time, while it destroys those
 * long unused. A return runs the events of that use first, then puts the copy back and tells the
 * asset manager and the watchers. A return that is carried out later remembers the copy's use
 * number, so it can't end the use of somebody else.
 */
#include <stdexcept>
#include <utility>

#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "core/loadassetmanager/ILoadAssetHelper.h"
#include "core/loadassetmanager/ILoadAssetManager.h"
#include "core/pool/IPoolManager.h"
#include "core/pool/IReturnWatcher.h"
#include "core/pool/ObjectPool.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/Guard.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/ui/RectTransform.h"

namespace Vontra::Zan::Common::Pool {

namespace {

// Count is also the size down to which Shrink may go, and MaximumCount the one at which Grow
// refuses.
struct PreinitInfo {
    Template FIELD(Prefab);
    int FIELD(Count, 2, nullptr, {1, 1000});
    int FIELD(MaximumCount, 100, nullptr, {1, 1000});
};

}  // namespace

class PoolManager final : public Component, public virtual IPoolManager, public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadAssetManager> loadAssetManager;
    InjectAll<IReturnWatcher> returnWatchers;

    std::vector<PreinitInfo> FIELD(PreinitList);  // made at the start

    /// Copies to be made in the background, one at a time.
    struct PoolFillRequest {
        ObjectPool* pool;
        int toFillCount;
    };
    // By the template's data, so two Template values that share it share a pool.
    OrderedMap<const TemplateData*, ObjectPool> pools;
    std::vector<PoolFillRequest> fillRequests;  // one a pool at most
    // Each 0.6 s of game time at most one copy is made and one destroyed, which spreads the cost.
    SlowUpdateProc autoFillUpdateProc{[this] { AutoFillSlowUpdate(), Shrink(); }, 0.6f};

    void PostResolved() override {
        for (const PreinitInfo& info : PreinitList) {
            if (!pools.Find(info.Prefab.Data())) CreatePool(info.Prefab, info.Count, info.MaximumCount);
        }
    }
    const TypeList* PostResolveDependency() const override { return Dependencies<ILoadAssetManager>(); }

    void InitPoolingPrefab(const Template& prefab, int initialCount) override {
        // With a count of 0 no pool is made yet; the first Take then makes one of two copies.
        if (initialCount > 0 && !pools.Find(prefab.Data())) CreatePool(prefab, initialCount);
    }
    ObjectPool& CreatePool(const Template& prefab, int initialCount, int maximumCount = 100) {
        ObjectPool& pool = pools[prefab.Data()];
        // Assigned before the first Add, because each copy refers to the pool that added it, and
        // that has to be the one in the map.
        pool = ObjectPool(prefab, Owner(), initialCount, maximumCount);
        while (initialCount-- > 0) pool.Add();
        return pool;
    }

    Object& Take(const Template& prefab, Vec3 position, Quat rotation) override {
        ObjectPool* const known = pools.Find(prefab.Data());
        ObjectPool& pool = known ? *known : CreatePool(prefab, 2);
        // Made at once, since the caller can't wait for the slow update. At the limit nothing is
        // added, and the call ends in the exception below.
        if (pool.IsEmpty()) pool.Grow();
        PooledObject* const item = pool.Take(position, rotation);
        if (!item) throw std::runtime_error("No such pool named " + prefab.Name());
        if (pool.IsEmpty()) RequestFill(pool);
        Object& object = item->Owner();
        if (auto* helper = FindComponent<ILoadAssetHelper>(object)) loadAssetManager->LoadAssetHelperActivated(*helper);
        return object;
    }

    Object& Take(const Template& prefab, Object& uiPlaceholder) override {
        // Init has run by the time this returns, so it sees the copy at the root of the scene and
        // not yet in the widget.
        Object& object = Take(prefab, {}, {});
        object.SetParent(&uiPlaceholder, Keep::LocalPose);
        object.Pose().SetLocal({}, {}, Vec3::One());
        if (auto* const rect = FindComponent<RectTransform>(object)) {
            // After SetLocal, which would otherwise overwrite this place with zero.
            rect->SetAnchoredPosition(FindComponent<PooledObject>(object)->anchoredPosition);
        }
        return object;
    }

    void RequestFill(ObjectPool& pool) {
        // A request that is still open isn't raised again: with one copy left to make, it stays at
        // one.
        for (const PoolFillRequest& request : fillRequests) {
            if (request.pool == &pool) return;
        }
        fillRequests.push_back({&pool, 3});
    }
    void OnStep() override { autoFillUpdateProc.ProceedOnFixedUpdate(GetTime().Delta()); }
    void AutoFillSlowUpdate() {
        for (size_t i = 0; i < fillRequests.size(); ++i) {
            if (!fillRequests[i].pool->Grow()) continue;  // full: it waits without stopping the others
            // The index is stale after the erase, but the loop is left right away.
            if (--fillRequests[i].toFillCount == 0) fillRequests.erase(fillRequests.begin() + static_cast<long>(i));
            return;
        }
    }

    /// What some quarter needed once would otherwise stay until the mission ends.
    void Shrink() {
        constexpr double Unused = 300;  // s
        // At 1000 s, a copy that has waited since 700 s or earlier may go.
        const double since = GetTime().Now() - Unused;
        for (auto& [prefab, pool] : pools) {
            if (pool.Shrink(since)) return;
        }
    }

    bool ReturnToPool(Object* obj) override {
        PooledObject* const item = FindItem(obj);
        // A second return of the same use does nothing and still gives true.
        if (!item || !item->isTaken) return item;
        if (!GetWorld().TellsContacts()) return PutBack(*item);
        // Put off while contacts are being told; the copy stays in use until then. If it was given
        // back and taken again meanwhile, say use 5 became 6, this does nothing.
        GetWorld().Remove([self = Ref(this), item = Ref(item), use = item->use] {
            if (self && item && item->isTaken && item->use == use) self->PutBack(*item);
        });
        return true;
    }
    bool PutBack(PooledObject& item) {
        Object* const obj = &item.Owner();
        const int use = item.use;
        InvokeBeforeReturnEvents(item);
        // An event may have given the copy back itself: true if it still waits, false if it is in
        // use again, for that new use must go on.
        if (!item.isTaken || item.use != use) return !item.isTaken && FindItem(obj);  // one of them has done it
        item.pool->PutBack(item);
        if (auto* helper = FindComponent<ILoadAssetHelper>(*obj)) loadAssetManager->LoadAssetHelperDeactivated(*helper);
        for (IReturnWatcher& each : returnWatchers) each.ReturnedToPool(*obj);
        return true;
    }

    void InvokeBeforeReturnEvents(PooledObject& item) {
        // Emptied before the first call, so an event that returns the object again doesn't start
        // them all over.
        const auto events = std::exchange(item.beforeReturn, {});
        Object* const object = &item.Owner();
        for (size_t i = events.size(); i-- > 0;) {
            if (!events[i].IsGone()) Guard(*this, "before-return event", [&] { events[i].Call(&object); });
        }
    }

    bool ReturnToPoolWithDelay(Object* obj, float timeDelay) override {
        PooledObject* const item = FindTaken(obj);
        if (!item) return false;
        // Several delays may run for one use; the first to end returns the copy, and the rest find
        // it waiting or under another number.
        After(timeDelay, [this, item = Ref(item), use = item->use] {
            if (item && item->isTaken && item->use == use) ReturnToPool(&item->Owner());
        });
        return true;
    }

    bool AddBeforeReturnEvent(Object* obj, const ListenerOf<Object*>& poolEvent) override {
        PooledObject* const item = FindTaken(obj);
        if (!item) return false;
        for (const ListenerOf<Object*>& known : item->beforeReturn) {
            // The same listener is kept once, in its first place in the order.
            if (known == poolEvent) return true;
        }
        item->beforeReturn.push_back(poolEvent);
        return true;
    }

    Template PrefabOf(const Object* obj) const override {
        const PooledObject* const item = FindTaken(obj);
        return item ? item->pool->Prefab() : Template();
    }

    /// Null for what never came from a pool, or from one that has gone.
    static PooledObject* FindItem(const Object* obj) {
        PooledObject* const item = obj && !obj->IsDestroyed() ? FindComponent<PooledObject>(*obj) : nullptr;
        // The reference to the pool is null once that pool has gone.
        return item && item->pool ? item : nullptr;
    }
    static PooledObject* FindTaken(const Object* obj) {
        PooledObject* const item = FindItem(obj);
        return item && item->isTaken ? item : nullptr;
    }
};

}  // namespace Vontra::Zan::Common::Pool
