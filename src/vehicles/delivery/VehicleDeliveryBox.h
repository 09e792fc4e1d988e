#pragma once

#include "core/Names.h"
#include "engine/base/Action.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Mission::Vehicle {

/// The box that a vehicle comes in, on four parachutes. On the ground its sides fall away.
class VehicleDeliveryBox final : public Component {
    COMPONENT()

    std::vector<Ref<Object>> FIELD(walls);       // front, right, back, left, each standing on its lower edge
    std::vector<Ref<Object>> FIELD(parachutes);  // at the corners above them
    Ref<Object> FIELD(lid);
    float FIELD(openAnimationTime, 1.6f, "s");

public:
    /// m; its object is in the middle of its floor.
    void Init(Vec3 boxDimensions);
    /// `action` is called when nothing is left of it.
    void Open(Action<void()> action);

private:
    void OnStep() override;
    void Show(float unfolded, float opened) const;

    Vec3 size;
    float unfoldTimer = 0, openTimer = 0;  // s
    Action<void()> afterOpenAction;
};

}  // namespace Vontra::Zan::Mission::Vehicle
