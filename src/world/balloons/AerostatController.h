#pragma once

#include <vector>

#include "engine/physics/Body.h"
#include "world/balloons/Ballon.h"
#include "world/balloons/IAerostatMover.h"

namespace Vontra::Zan::Mission::Aerostat {

/// How strong a balloon is, beside that of a car.
struct AerostatPower {
    float lift = 1, follow = 1;
};

/// Lifts a body on its balloon, and tows it. The body is as it was once this ends.
class AerostatController final {
public:
    explicit AerostatController(Ballon& ballon, AerostatPower power = {});
    ~AerostatController();
    AerostatController(const AerostatController&) = delete;

    Ballon* GetBallon() const { return ballon.Get(); }
    /// Hangs that body on it, at a point seen from the body.
    void Attach(Body& attachTarget, Vec3 attachPoint);
    /// They are towed along: the limbs of who hangs there.
    void SetAdditionalFollowObjects(const std::vector<Body*>& objects);
    void SetHeight(float height) { ballon->LiftHeight = height; }
    void MoveToPoint(Vec3 point);
    void StopFollow() { isFollow = false; }
    AerostatAttachPoint GetAttachPoint() const;

    /// One physics step.
    void ProceedFixedUpdate();

private:
    /// A body that is braked as long as it hangs in the air.
    struct Braked {
        Ref<Body> body;
        Body::Damping own;
    };
    static Braked Brake(Body& body);
    static void Release(const Braked& braked);
    void ReleaseFollowers();
    void Lift(Vec3 hook);
    void Tow(Vec3 hook);

    const Ref<Ballon> ballon;
    const AerostatPower power;
    Braked target;
    std::vector<Braked> additionalFollowObjects;
    Vec3 localAttachPoint, followPoint;
    float timer = 0;  // s since it began to swell
    bool isFollow = false;
};

}  // namespace Vontra::Zan::Mission::Aerostat

namespace Vontra {
using namespace Zan::Mission::Aerostat;
}
