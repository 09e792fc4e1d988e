/*
 * Moves the copies of one template between a list of those that wait and the hands of their users.
 * A copy joins the end of the list when it is made or given back, is taken from that end and
 * destroyed from the front, so the list stays in order of waiting time. Values noted when a copy
 * was made are written back before each later use. The number in use and the length of the list
 * together decide whether the pool may grow or shrink.
 */
#include "core/pool/ObjectPool.h"

#include "engine/objects/Guard.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/ui/RectTransform.h"

namespace Vontra::Zan::Common::Pool {

// A copy destroyed in use gives up its place in the count, which would otherwise fill the pool for
// good. One that waits was not counted; its entry in `vacant` turns null, and Take skips it.
void PooledObject::OnDestroyed() {
    if (isTaken && pool) --pool->itemsInUse;
    isTaken = false;
}

// Only fields that the class describes are remembered. The cast to void* gives the start of the
// whole object, whatever base the reference is to.
FirstValues::FirstValues(Component& component) : component(&component), values(component.GetClass().Create()) {
    for (const Field& field : component.GetClass().GetDescription().Fields()) {
        field.type().copy(field.In(dynamic_cast<void*>(&component)), field.In(dynamic_cast<void*>(values.get())));
    }
}

void FirstValues::Restore() const {
    if (!component) return;
    for (const Field& field : component->GetClass().GetDescription().Fields()) {
        if (field.name == std::string_view("enabled")) continue;  // that is more than a value
        field.type().copy(field.In(dynamic_cast<const void*>(values.get())),
                          field.In(dynamic_cast<void*>(component.Get())));
    }
    // Last, so that whatever this sets off finds the other fields restored.
    component->SetEnabled(static_cast<const Component&>(*values).IsEnabled());
}

ObjectPool::ObjectPool(const Template& prefab, Object& above, int initialCount, int maximumCount)
    : prefab(prefab),
      wrapper(&above.GetScene().Create(prefab.Name() + "_Pool", &above)),
      initialCount(initialCount),
      maximumCount(maximumCount) {
    wrapper->Pose().SetPosition({});
}

void ObjectPool::Add() {
    Object& object = prefab.Copy(*wrapper);
    auto& item = object.Add<PooledObject>();
    item.pool = this;
    item.scale = object.Pose().LocalScale();
    if (const auto* rect = FindComponent<RectTransform>(object)) item.anchoredPosition = rect->AnchoredPosition();
    for (Component* component : object.Components()) {
        if (auto* initable = dynamic_cast<IInitable*>(component)) item.initables.emplace_back(initable);
    }
    for (Component* component : ComponentsBelow<Component>(object, Inactive::Included)) {
        // Those of the engine are changed by operations, and their fields tell only how they begin.
        const bool isOfTheGame = !component->GetClass().FullName().starts_with("engine.");
        if (isOfTheGame && component != &item) item.firstValues.emplace_back(*component);
    }
    object.Pose().SetPosition({});
    object.SetActive(false);
    item.waitsSince = object.GetWorld().GetTime().Now();
    vacant.emplace_back(&item);
}

bool ObjectPool::Grow() {
    if (itemsInUse + static_cast<int>(vacant.size()) >= maximumCount) return false;
    Add();
    return true;
}

PooledObject* ObjectPool::Take(Vec3 position, Quat rotation) {
    PooledObject* item = nullptr;
    while (!item && !vacant.empty()) {
        item = vacant.back().Get();  // null when someone has destroyed what he gave back
        vacant.pop_back();
    }
    if (!item) return nullptr;
    // In its first use a copy is still as it was made.
    if (item->use > 0) {
        for (const FirstValues& each : item->firstValues) each.Restore();
    }
    item->isTaken = true;
    // Counted before Init runs, so a delayed return that Init asks for belongs to this use and not
    // to the last.
    ++item->use;
    ++itemsInUse;
    Object& object = item->Owner();
    object.SetParent(nullptr, Keep::LocalPose);
    object.Pose().SetLocal(position, rotation, item->scale);
    object.SetActive(true);
    for (const Ref<IInitable>& each : item->initables) {
        if (each) Guard(*item, "Init", [&] { each->Init(); });
    }
    return item;
}

void ObjectPool::PutBack(PooledObject& item) {
    item.isTaken = false;  // from now on: what follows may come back here
    --itemsInUse;
    Object& object = item.Owner();
    object.SetActive(false);
    for (const Ref<IInitable>& each : item.initables) {
        if (each) Guard(item, "DeInit", [&] { each->DeInit(); });
    }
    object.SetParent(wrapper, Keep::LocalPose);
    object.Pose().SetPosition({});
    item.waitsSince = object.GetWorld().GetTime().Now();
    vacant.emplace_back(&item);
}

bool ObjectPool::Shrink(double since) {
    // With an initialCount of 2, one in use and two waiting make 3, so one may go; at 2 none does.
    if (vacant.empty() || itemsInUse + static_cast<int>(vacant.size()) <= initialCount) return false;
    PooledObject* const item = vacant.front().Get();
    // The front has waited longest: if it is too fresh, so are the others. A null entry passes and
    // is merely dropped.
    if (item && item->waitsSince > since) return false;
    vacant.erase(vacant.begin());
    if (item) item->Owner().Destroy();
    return true;
}

}  // namespace Vontra::Zan::Common::Pool
