#include "engine/physics/PlantedFoot.h"

#include <cmath>
#include <utility>

#include "engine/math/Scalar.h"

namespace engine {

Vec3 PlantedFoot::Follow(const Moment& moment, float delta) {
    constexpr float Touching = 0.03f;                       // m above the ground
    constexpr float Leap = 0.5f;                            // m in a frame: he has been put elsewhere
    constexpr float Comfortable = 0.06f, Farthest = 0.35f;  // m
    constexpr float WayBack = 0.08f;                        // s in the air
    // Rolling from the heel to the toes moves neither of them.
    const bool onToe = moment.toe.y < moment.heel.y;
    const Vec3 heelWay = moment.heel - std::exchange(heelBefore, moment.heel);
    const Vec3 toeWay = moment.toe - std::exchange(toeBefore, moment.toe);
    const Vec3 slide = (onToe ? toeWay : heelWay).Flat();
    const bool touches = Min(moment.heel.y, moment.toe.y) - moment.ground < Touching;
    if (slide.Length() > Leap) {
        step = -1;
        return shift = {};
    }
    if (IsStepping()) return Step(slide, delta);
    if (!moment.isOnFeet || !touches) return shift *= std::exp(-delta / WayBack);
    shift -= slide;
    if (shift.Length() > (moment.mayStep ? Comfortable : Farthest)) {
        stepStart = shift;
        step = 0;
    }
    return shift;
}

Vec3 PlantedFoot::Step(Vec3 slide, float delta) {
    constexpr float Length = 0.2f;      // s
    constexpr float Height = 0.3f;      // of its way
    constexpr float Lowest = 0.03f;     // m
    constexpr float OffGround = 0.15f;  // of the step: up before it goes, and down once it is there
    step += delta / Length;
    if (step < OffGround) stepStart -= slide;
    if (step > 1 - OffGround) stepEnd -= slide;
    if (step >= 1) {
        step = -1;
        return shift = std::exchange(stepEnd, {});
    }
    shift = stepStart * (1 - SmoothStep((step - OffGround) / (1 - 2 * OffGround))) + stepEnd;
    const float height = Max(Lowest, Height * stepStart.Length());
    return shift + Vec3(0, height * std::sin(step * Pi), 0);
}

}  // namespace engine
