#include "world/balloons/AerostatMover.h"

namespace Vontra::Zan::Mission::Aerostat {

AerostatController* AerostatMover::Find(int id) const {
    const Controller* const controller = ControllerOf(id);
    return controller ? controller->get() : nullptr;
}

void AerostatMover::MoveAerostatToPoint(int attachedObjectId, Vec3 point) {
    if (auto* const controller = Find(attachedObjectId)) controller->MoveToPoint(point);
}
AerostatAttachPoint AerostatMover::GetAttachPoint(int attachedObjectId) const {
    const AerostatController* const controller = Find(attachedObjectId);
    return controller ? controller->GetAttachPoint() : AerostatAttachPoint();
}
void AerostatMover::StopFollow(int attachedObjectId) {
    if (auto* const controller = Find(attachedObjectId)) controller->StopFollow();
}
void AerostatMover::BlowBallon(int attachedObjectId) {
    Controller* const controller = ControllerOf(attachedObjectId);
    if (!controller || !*controller) return;
    aerostatManager->RemoveBallon((*controller)->GetBallon());
    controller->reset();
}

AerostatController& AerostatMover::Hang(int id, Body& body, Vec3 worldAttachPoint, AerostatPower power) {
    Controller& controller = *ControllerOf(id);
    // Before the registration: whoever ties himself to it asks where it hangs.
    Ballon& ballon = aerostatManager->RegisterAerostat(id, *this);
    controller = std::make_shared<AerostatController>(ballon, power);
    controller->Attach(body, body.Pose().PointToLocal(worldAttachPoint));
    controller->SetHeight(worldAttachPoint.y + GetBallonHeight());
    return *controller;
}

}  // namespace Vontra::Zan::Mission::Aerostat
