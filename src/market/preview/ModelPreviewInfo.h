#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/math/Curve.h"

namespace Vontra::Zan::Global::Market {

/// How a single model is shown, and how it moves by itself and under the player's hand.
struct ModelPreviewInfo {
    // A model of that size fits a rectangle of that size:
    float FIELD(ReferenceHeihgt, 500, "canvas units", {1, 10000});
    float FIELD(ReferenceWidth, 500, "canvas units", {1, 10000});
    float FIELD(ReferenceColliderHeihgt, 2, "m", {0.01f, 100});
    float FIELD(ReferenceColliderWidth, 2, "m", {0.01f, 100});
    float FIELD(ReferenceMultipler, 6, "m");     ///< that it is away from the camera then
    float FIELD(CanvasPlaneDistance, 100, "m");  ///< of the widgets from the camera
    float FIELD(VerticalInputFilter, 0.2f);      ///< smaller swipes don't turn it
    float FIELD(HorizontalInputFilter, 0.2f);
    float FIELD(IdleAngle, 10, "degrees");  ///< that it sways by at most
    std::string FIELD(ActionAnimationStateName, "Action");

    // By seconds since the last swipe, since it began to come back, and since it began to sway:
    Curve FIELD(HorizontalSpeedCurve, Curve::Linear({{0, 240}, {0.3f, 150}, {1, 0}}), "degrees/s");
    Curve FIELD(VerticalSpeedCurve, Curve::Linear({{0, 120}, {0.3f, 75}, {1, 0}}), "degrees/s");
    Curve FIELD(ResetSpeedCurve, Curve::EaseInOut(0, 0, 0.8f, 1));  ///< share of the way to its rest
    Curve FIELD(IdleSpeedCurve,
                Curve({{0, 0, 0, 0}, {2.5f, 1, 0, 0}, {5, 0, 0, 0}}));  ///< share of the way to where it sways
};

}  // namespace Vontra::Zan::Global::Market
