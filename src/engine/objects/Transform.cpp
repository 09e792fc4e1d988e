/*
 * Converts poses between the world and the parent, works out world matrices when asked for, and
 * smooths what is drawn between physics steps. The setters end in SetLocal, which leaves a trace,
 * stores the values and marks this and what hangs below as stale; the next reading calls Refresh.
 * Seen blends from the pose in the trace to the present one by the time's StepShare.
 */
#include "engine/objects/Transform.h"

#include "engine/objects/Component.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"

namespace engine {

// LeaveTrace has to come first, since it compares the new pose with the old one and keeps the
// latter. Listeners are told last, when the new values can be read.
void Transform::SetLocal(Vec3 position, Quat rotation, Vec3 scale) {
    LeaveTrace(position, rotation);
    localPosition = position;
    localRotation = rotation;
    localScale = scale;
    MarkMoved();
}

void Transform::SetPosition(Vec3 position) {
    const Object* parent = owner.Parent();
    SetLocalPosition(parent ? parent->Pose().PointToLocal(position) : position);
}

/// Of length 1 each time: in what often changes its parent, small errors would multiply until nothing is left of it.
static Quat ToLocal(const Object& parent, Quat rotation) {
    return (parent.Pose().Rotation().Inverse() * rotation).Normalized();
}

void Transform::SetRotation(Quat rotation) {
    const Object* parent = owner.Parent();
    SetLocalRotation(parent ? ToLocal(*parent, rotation) : rotation);
}

// Sets both in one go, so a component that hears of the move finds no new position beside an old
// rotation.
void Transform::SetPose(Vec3 position, Quat rotation) {
    const Object* parent = owner.Parent();
    if (!parent) return SetLocal(position, rotation, localScale);
    SetLocal(parent->Pose().PointToLocal(position), ToLocal(*parent, rotation), localScale);
}

void Transform::Refresh() const {
    const Matrix local = Matrix::From(localPosition, localRotation, localScale);
    if (const Object* parent = owner.Parent()) {
        // ToWorld also refreshes a stale parent; the next line reads the parent's rotation
        // directly and relies on that.
        toWorld = parent->Pose().ToWorld() * local;
        rotation = parent->Pose().rotation * localRotation;
    } else {
        toWorld = local;
        rotation = localRotation;
    }
    stale = false;
}

void Transform::MarkMoved() {
    // What hangs below a stale one is stale too, so repeated moves without a reading in between
    // cost one walk.
    if (stale) return;
    stale = true;
    if (isHeard) TellMoved(false);
    const std::vector<Object*>& children = owner.Children();
    for (size_t i = 0; i < children.size(); ++i) children[i]->Pose().MarkMoved();
}

void Transform::MarkRearranged() {
    stale = true;
    TellMoved(true);
    const std::vector<Object*>& children = owner.Children();
    for (size_t i = 0; i < children.size(); ++i) children[i]->Pose().MarkRearranged();
}

void Transform::TellMoved(bool isRearranged) {
    isHeard = false;  // unless somebody is found, or begins to run meanwhile
    const std::vector<Component*>& components = owner.Components();
    for (size_t i = 0; i < components.size(); ++i) {  // a callback may add some
        Component* const each = components[i];
        if (!each || !each->running) continue;
        if (each->hearsMoves) {
            isHeard = true;
        } else if (!isRearranged || !each->GetClass().Overrides(Callback::Moved)) {
            continue;
        }
        Guard(*each, "OnMoved", [each] { each->OnMoved(); });
    }
}

void Transform::LeaveTrace(Vec3 newPosition, Quat newRotation) {
    if (newPosition == localPosition && newRotation == localRotation) return;
    const Time& time = owner.GetWorld().GetTime();
    if (time.InStep() && owner.IsActiveInHierarchy()) {
        // A further move within the same step keeps the first trace, so the way begins where the
        // step found it.
        if (trace.step == time.Steps()) return;
        // Nothing gains 50 m/s within one step.
        const float before = trace.step == time.Steps() - 1 ? Distance(trace.position, localPosition) : 0;
        // After 0.3 m in the step before, 2 * 0.3 + 50 * 0.02 = 1.6 m still counts as moving;
        // after a step at rest, 1 m does.
        trace = {localPosition, localRotation, time.Steps(), 2 * before + 50 * Time::Step};
    } else if (trace.step == time.Steps()) {  // shows at once, and the rest of the way goes on
        trace.position += newPosition - localPosition;
        trace.rotation = newRotation * localRotation.Inverse() * trace.rotation;
    }
}

void Transform::GoOnFrom(const Trace& other) {
    trace = other;
    for (Object* const child : owner.Children()) child->Pose().GoOnFrom({});
}

/// The nearest, this or one above, that the last step has moved.
const Transform* Transform::LastMoved() const {
    const int step = owner.GetWorld().GetTime().Steps();
    for (const Object* each = &owner; each; each = each->Parent()) {
        if (each->Pose().trace.step == step) return &each->Pose();
    }
    return nullptr;
}

Matrix Transform::Seen() const { return SeenTogether().PlaceOf(*this); }

Matrix Transform::SeenTogether::PlaceOf(const Transform& each) {
    const Transform* const last = each.LastMoved();
    if (!last) return each.ToWorld();
    if (last == &each) return each.SeenOnItsWay(*this);
    if (last != moved) {
        // Takes a place in the world to where it is seen. Both fields are set after the recursion,
        // which may have used them for something higher up.
        onItsWay = last->SeenOnItsWay(*this) * last->ToWorld().Inverse();
        moved = last;
    }
    return onItsWay * each.ToWorld();
}

Matrix Transform::SeenOnItsWay(SeenTogether& others) const {
    // What has jumped is drawn at its end. Otherwise a way from x = 0 to 0.2 is seen at 0.1 when
    // the share is 0.5.
    const bool hasJumped = Distance(trace.position, localPosition) > trace.reach;
    const float share = hasJumped ? 1 : owner.GetWorld().GetTime().StepShare();
    const Matrix local = Matrix::From(Lerp(trace.position, localPosition, share),
                                      Nlerp(trace.rotation, localRotation, share), localScale);
    return owner.Parent() ? others.PlaceOf(owner.Parent()->Pose()) * local : local;
}

}  // namespace engine
