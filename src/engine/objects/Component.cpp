/*
 * Moves a component through its life, from creation through running to destruction. Changes of
 * activity end in Reconcile, which compares what should be with `running` and makes the calls that
 * are due.
 */
#include "engine/objects/Component.h"

#include "engine/base/Log.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Routine.h"
#include "engine/objects/World.h"

namespace engine {

Time& Component::GetTime() const { return GetWorld().GetTime(); }

void Component::SetEnabled(bool value) {
    enabled = value;
    Reconcile();
}

void Component::SetHearsMoves(bool value) {
    hearsMoves = value;
    // Only ever set here, not cleared, as the pose is shared by all components of the object.
    if (value) owner->pose.isHeard = true;
}

void Component::Reconcile() {
    if (owner->IsActiveInHierarchy() && !created && !IsDestroyed()) {
        created = true;
        Guard(*this, "OnCreated", [this] { OnCreated(); });
    }
    if (hasRoutines && !CanHaveRoutines()) GetWorld().GetWaits().EndRoutines(*this);
    // A callback may have changed everything, so all is asked anew.
    const bool shouldRun = enabled && owner->IsActiveInHierarchy() && !IsDestroyed();
    if (shouldRun == running) return;
    // Set before the callbacks: if one of them leads back here, it finds the new state and doesn't
    // make the same calls twice.
    running = shouldRun;
    if (running) {
        if (hearsMoves) owner->pose.isHeard = true;
        GetWorld().Join(*this);
        Guard(*this, "OnEnabled", [this] { OnEnabled(); });
    } else {
        GetWorld().Leave(*this);
        Guard(*this, "OnDisabled", [this] { OnDisabled(); });
    }
}

void Component::NeighboursArrived() {
    if (!waitsForNeighbours) return;
    waitsForNeighbours = false;
    if (running && !started) GetWorld().StartLater(*this);
}

void Component::DestroyQuietly() {
    if (IsDestroyed()) return;
    // Marked first, so that Reconcile sees it as destroyed and takes it out of the world, with
    // OnDisabled before OnDestroyed. It stays in its owner's list, which Destroy takes care of.
    MarkDestroyed();
    Reconcile();
    if (created) Guard(*this, "OnDestroyed", [this] { OnDestroyed(); });
}

void Component::Destroy() {
    if (IsDestroyed()) return;
    DestroyQuietly();
    std::erase(owner->components, this);
    // Not freed at once, since the call may come from one of its own callbacks.
    GetWorld().FreeLater(*this);
}

void Component::Start(Routine routine) {
    if (!CanHaveRoutines()) return LogError(owner->Path() + ": a routine can't start while its object is inactive");
    GetWorld().GetWaits().Start(*this, std::move(routine));
}

void Component::After(float seconds, Action<void()> action, Clock clock) {
    GetWorld().GetWaits().CallAfter(*this, seconds, std::move(action), clock);
}

}  // namespace engine
