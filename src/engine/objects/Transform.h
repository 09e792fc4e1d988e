#pragma once

#include "engine/math/Matrix.h"

namespace engine {

class Object;

/// Where an object is: kept relative to its parent, readable and settable in the world too.
class Transform {
public:
    explicit Transform(Object& owner) : owner(owner) {}
    Transform(const Transform&) = delete;

    Vec3 LocalPosition() const { return localPosition; }
    Quat LocalRotation() const { return localRotation; }
    Vec3 LocalScale() const { return localScale; }
    void SetLocalPosition(Vec3 position) { SetLocal(position, localRotation, localScale); }
    void SetLocalRotation(Quat rotation) { SetLocal(localPosition, rotation, localScale); }
    void SetLocalScale(Vec3 scale) { SetLocal(localPosition, localRotation, scale); }
    void SetLocal(Vec3 position, Quat rotation, Vec3 scale);

    Vec3 Position() const { return ToWorld().origin; }
    Quat Rotation() const {
        ToWorld();
        return rotation;
    }
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    void SetPose(Vec3 position, Quat rotation);

    Vec3 Forward() const { return Rotation() * Vec3::Forward(); }
    Vec3 Right() const { return Rotation() * Vec3::Right(); }
    Vec3 Up() const { return Rotation() * Vec3::Up(); }
    void SetForward(Vec3 forward) { SetRotation(Quat::Look(forward)); }
    void SetUp(Vec3 up) { SetRotation(Quat::FromTo(Up(), up) * Rotation()); }

    const Matrix& ToWorld() const {
        if (stale) Refresh();
        return toWorld;
    }
    /// Where it is to be drawn. Pictures come between physics steps: what moves with the steps is seen on its way from
    /// the last one but one to the last, and all else where it is. A camera that follows something follows this.
    Matrix Seen() const;
    /// The same for many that hang together, while nothing moves: what they share is worked out once.
    class SeenTogether {
    public:
        Matrix PlaceOf(const Transform& each);

    private:
        const Transform* moved = nullptr;  // the last step has
        Matrix onItsWay;                   // from where it is to where it is seen
    };
    /// Whether Seen changes without anything being set.
    bool IsOnItsWay() const { return LastMoved(); }

    /// Where it was before the last step that moved it.
    struct Trace {
        Vec3 position;
        Quat rotation;
        int step = -1;
        float reach = 0;  ///< m: what has come farther has not moved there but jumped
    };
    const Trace& LastTrace() const { return trace; }
    /// This has taken the place of something that left that trace, and is seen on its way. Whatever hangs below has
    /// always hung there as it does now.
    void GoOnFrom(const Trace& other);

    Vec3 PointToLocal(Vec3 point) const { return ToWorld().Inverse().Point(point); }
    /// Turned only: lengths stay.
    Vec3 DirectionToWorld(Vec3 direction) const { return Rotation() * direction; }
    Vec3 DirectionToLocal(Vec3 direction) const { return Rotation().Inverse() * direction; }

private:
    friend class Component;
    friend class Object;

    void Refresh() const;
    void MarkMoved();
    /// All components below hear of it, whatever they know already.
    void MarkRearranged();
    void TellMoved(bool isRearranged);
    void LeaveTrace(Vec3 newPosition, Quat newRotation);
    const Transform* LastMoved() const;
    Matrix SeenOnItsWay(SeenTogether& others) const;

    Object& owner;
    Vec3 localPosition, localScale = Vec3::One();
    Quat localRotation;

    // What follows is made from the above and the parent's when it is asked for. Whatever hangs below a stale one is
    // stale too.
    mutable bool stale = false;
    bool isHeard = false;  // one of the components may want to know that it has moved
    mutable Quat rotation;
    mutable Matrix toWorld;

    Trace trace;
};

}  // namespace engine
