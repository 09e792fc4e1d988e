#pragma once

#include "core/runtimeid/RuntimeID.h"
#include "engine/base/Action.h"
#include "engine/objects/ObjectReader.h"
#include "engine/render/surfaces/LineView.h"

namespace Vontra::Zan::Mission::Aerostat {

/// A balloon that lifts what hangs on it: it swells first, and bursts in the end.
class Ballon final : public Component, public virtual IWithID {
    DECLARE_COMPONENT()

    float FIELD(startLiftForce, 2, "m/s²");
    float FIELD(blowAnimationTime, 1.2f, "s", {0.01, 60});

public:
    float FIELD(Acceleration, 1, "m/s³");  ///< how fast its lift changes
    float FIELD(RopeLenght, 2, "m");
    float LiftForce = 0;   ///< m/s²
    float LiftHeight = 0;  ///< m, to which it lifts what hangs on it

    int ID() const override { return id; }
    void SetID(int value) { id = value; }
    float BlowAnimationTime() const { return blowAnimationTime; }

    void FillBallon();
    /// `afterBlowAction` is called when nothing is left of it.
    void BlowAway(Action<void()> afterBlowAction);
    /// From now on it is tied to that point of a thing.
    void HoldOn(Object& newTarget, Vec3 localPoint);
    /// Above that point.
    void Hover();

private:
    void OnStep() override;
    void OnAfterFrame() override;
    void ShowSize(float share);

    Ref<LineView> PART(rope);
    Ref<Object> PART(skin);
    Ref<Object> target;
    Vec3 hook;  // seen from there
    int id = -1;
    float fillTimer = 0, blowTimer = 0;  // s
    Action<void()> afterBlow;
};

}  // namespace Vontra::Zan::Mission::Aerostat

namespace Vontra {
using namespace Zan::Mission::Aerostat;
}
