#include "vehicles/delivery/VehicleDeliveryBox.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Vehicle {

void VehicleDeliveryBox::Init(Vec3 boxDimensions) {
    size = boxDimensions;
    unfoldTimer = openTimer = 0;
    Show(0, 0);
}

void VehicleDeliveryBox::Open(Action<void()> action) {
    afterOpenAction = std::move(action);
    openTimer = openAnimationTime;
}

void VehicleDeliveryBox::OnStep() {
    constexpr float UnfoldTime = 0.7f;  // s, of the parachutes
    unfoldTimer = Min(unfoldTimer + Time::Step, UnfoldTime);
    if (openTimer > 0) openTimer -= Time::Step;
    const float opened = afterOpenAction ? Clamp01(1 - openTimer / openAnimationTime) : 0;
    Show(SmoothStep(unfoldTimer / UnfoldTime), opened);
    if (afterOpenAction && openTimer <= 0) std::exchange(afterOpenAction, {})();
}

/// The sides lie flat after the first half of that; in the second one everything grows small.
void VehicleDeliveryBox::Show(float unfolded, float opened) const {
    constexpr float Lying = 88;       // degrees
    constexpr float Farthest = 0.4f;  // of its size, from its middle to where the parachutes hold on
    const float fallen = Clamp01(opened * 2), left = 1 - SmoothStep(opened * 2 - 1);
    for (size_t i = 0; i < walls.size(); ++i) {
        const bool isEnd = i % 2 == 0;
        const Quat outwards = Quat::Euler(0, 90 * static_cast<float>(i), 0);
        const float way = (isEnd ? size.z : size.x) / 2, width = isEnd ? size.x : size.z;
        walls[i]->Pose().SetLocal(outwards * Vec3::Forward() * way,
                                  outwards * Quat::AngleAxis(Lying * fallen * fallen, Vec3::Right()),
                                  {width * left, size.y * left, left});
    }
    const float rise = opened * 6;  // m, that the wind takes lid and parachutes
    lid->Pose().SetLocal({0, size.y + rise, 0}, Quat::Euler(opened * 50, opened * 90, 0),
                         Vec3(size.x, 1, size.z) * left);
    for (size_t i = 0; i < parachutes.size(); ++i) {
        const float x = i % 2 == 0 ? Farthest : -Farthest, z = i < 2 ? Farthest : -Farthest;
        parachutes[i]->Pose().SetLocal({x * size.x, size.y + rise, z * size.z}, Quat::Euler(z * 30, 0, -x * 30),
                                       Vec3::One() * Max(unfolded * left, 0.01f));
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
