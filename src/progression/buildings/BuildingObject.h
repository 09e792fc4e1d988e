#pragma once

#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Bounds.h"

namespace Vontra::Zan::Global::Buildings {

/// Where the player is offered something, or finds his money.
struct InteractablePoint {
    Ref<Object> FIELD(PointTransform);
    float FIELD(InteractionDistance, 3, "m", {0, 100});

    bool Reaches(Vec3 position) const {
        return PointTransform && Distance(PointTransform->Pose().Position(), position) <= InteractionDistance;
    }
};
/// Where somebody sells.
struct MascotInteractablePoint {
    InteractablePoint FIELD(Point);
    std::string FIELD(InterractablePointMascot, "", "Mascots");
};
struct NPCSpawnPoint {
    Ref<Object> FIELD(SpawnPoint);
    std::string FIELD(NPC, "", "NPC");
};
/// Where his vehicles stand, in the order in which he has equipped them.
struct GarageObjectPlace {
    std::string FIELD(GarageSlotName, "", "GarageSlots");
    std::vector<Ref<Object>> FIELD(GaragePlaceTransforms);
};
struct BuildingPickupPlace {
    std::string FIELD(PickupName, "", "PickupName");
    Ref<Object> FIELD(PlaceTransform);
    float FIELD(PickupCooldown, 600, "s", {0, 1e6});  ///< once he has taken it
};

/// A building at one of its levels.
struct BuildingObjectContainer {
    Ref<engine::Object> FIELD_AS(Object, "Object");        ///< shows only then
    Ref<engine::Animator> FIELD_AS(Animator, "Animator");  ///< its "Open" is true while the room is there
    Ref<engine::Object> FIELD(FakeInteriorObject);         ///< the room from afar
    std::vector<GarageObjectPlace> FIELD(GaragePlaces);
    Buildings::InteractablePoint FIELD_AS(InteractablePoint, "InteractablePoint");
    std::vector<MascotInteractablePoint> FIELD(SpecificInteractablePoints);
    std::vector<NPCSpawnPoint> FIELD(NPCSpawnPoints);
    std::vector<BuildingPickupPlace> FIELD(PickupPlaces);
    Ref<engine::Object> FIELD(PlayerSpawnPoint);  ///< where he is put when his place is needed
    Bounds FIELD(BuildingBounds);                 ///< what is cleared with the room; empty: nothing
};

/// A building of the city, all its levels in one. Its walls are the same at each of them.
class BuildingObject final : public Component {
    DECLARE_COMPONENT()
    std::string FIELD(buildingName, "", "BuildingName");
    BuildingObjectContainer FIELD(notBuildedObject);
    std::vector<BuildingObjectContainer> FIELD(levelObjects);
    Bounds FIELD(interiorLoadBounds);

public:
    const std::string& GetBuildingName() const { return buildingName; }
    /// Shows that level; below 0: that it isn't built.
    void SetLevel(int level) const;
    /// Above the last one it is that one.
    const BuildingObjectContainer& GetLevelObject(int level) const;
    const Bounds& InteriorLoadBounds() const { return interiorLoadBounds; }  ///< seen from the building
    bool InLoadBounds(Vec3 position) const { return interiorLoadBounds.Contains(Pose().PointToLocal(position)); }
    bool InBuildingBounds(int level, Vec3 position) const {
        return GetLevelObject(level).BuildingBounds.Contains(Pose().PointToLocal(position));
    }
    /// Where the room of that level belongs.
    const Transform& GetInteriorPosition(int level) const;
    void OnInteriorLoadedUnloaded(int level, bool isLoaded) const;
    /// The nearest who sells within reach; null: nobody.
    const MascotInteractablePoint* FindSellerPoint(int level, Vec3 position) const;
};

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
