#include "progression/buildings/BuildingObject.h"

#include <algorithm>

namespace Vontra::Zan::Global::Buildings {

DEFINE_COMPONENT(BuildingObject)

void BuildingObject::SetLevel(int level) const {
    const BuildingObjectContainer& shown = GetLevelObject(level);
    if (notBuildedObject.Object && &notBuildedObject != &shown) notBuildedObject.Object->SetActive(false);
    for (const BuildingObjectContainer& each : levelObjects) {
        if (each.Object && &each != &shown) each.Object->SetActive(false);
    }
    if (shown.Object) shown.Object->SetActive(true);
}

const BuildingObjectContainer& BuildingObject::GetLevelObject(int level) const {
    if (level < 0 || levelObjects.empty()) return notBuildedObject;
    return levelObjects[std::min<size_t>(level, levelObjects.size() - 1)];
}

const Transform& BuildingObject::GetInteriorPosition(int level) const {
    const BuildingObjectContainer& shown = GetLevelObject(level);
    return shown.Object ? shown.Object->Pose() : Pose();
}

void BuildingObject::OnInteriorLoadedUnloaded(int level, bool isLoaded) const {
    const BuildingObjectContainer& shown = GetLevelObject(level);
    if (shown.Animator) shown.Animator->SetBool("Open", isLoaded);
    if (shown.FakeInteriorObject) shown.FakeInteriorObject->SetActive(!isLoaded);
}

const MascotInteractablePoint* BuildingObject::FindSellerPoint(int level, Vec3 position) const {
    const MascotInteractablePoint* nearest = nullptr;
    float least = 0;  // m
    for (const MascotInteractablePoint& each : GetLevelObject(level).SpecificInteractablePoints) {
        if (each.InterractablePointMascot.empty() || !each.Point.Reaches(position)) continue;
        const float distance = Distance(each.Point.PointTransform->Pose().Position(), position);
        if (nearest && distance >= least) continue;
        nearest = &each;
        least = distance;
    }
    return nearest;
}

}  // namespace Vontra::Zan::Global::Buildings
