#include "engine/objects/Transform.h"

#include "engine/objects/Component.h"
#include "engine/objects/Object.h"

namespace engine {

void Transform::SetLocal(Vec3 position, Quat rotation, Vec3 scale) {
    localPosition = position;
    localRotation = rotation;
    localScale = scale;
    MarkMoved();
}

void Transform::SetPosition(Vec3 position) {
    const Object* parent = owner.Parent();
    SetLocalPosition(parent ? parent->Pose().PointToLocal(position) : position);
}

void Transform::SetRotation(Quat rotation) {
    const Object* parent = owner.Parent();
    SetLocalRotation(parent ? parent->Pose().Rotation().Inverse() * rotation : rotation);
}

void Transform::SetPose(Vec3 position, Quat rotation) {
    const Object* parent = owner.Parent();
    if (!parent) return SetLocal(position, rotation, localScale);
    SetLocal(parent->Pose().PointToLocal(position), parent->Pose().Rotation().Inverse() * rotation, localScale);
}

void Transform::Refresh() const {
    const Matrix local = Matrix::From(localPosition, localRotation, localScale);
    if (const Object* parent = owner.Parent()) {
        toWorld = parent->Pose().ToWorld() * local;
        rotation = parent->Pose().rotation * localRotation;
    } else {
        toWorld = local;
        rotation = localRotation;
    }
    stale = false;
}

void Transform::MarkMoved() {
    if (stale) return;
    stale = true;
    for (Component* component : owner.Components()) {
        if (component && component->IsRunning() && component->GetClass().Overrides(Callback::Moved)) component->OnMoved();
    }
    for (Object* child : owner.Children()) child->Pose().MarkMoved();
}

}  // namespace engine
