#pragma once

#include "combat/universaldialing/CollisionEnterFilter.h"
#include "combat/universaldialing/DamageType.h"
#include "combat/universaldialing/ICollisionEnter.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "engine/render/models/ModelView.h"
#include "world/sectormanager/SectorHelper.h"

namespace Vontra::Zan::Global::VFX {
class IVFXManager;
}
namespace Vontra::Zan::Global::Sound {
class ISoundManager;
}
namespace Vontra::Zan::Mission::Explosion {
class IExplosionManager;
}
namespace Vontra::Zan::Mission::Pickups {
class IPickupManager;
}

namespace Vontra::Zan::Mission::PDOManager {

class PseudoDynamicObject;

ENUM(PDOType, Simple, Hittable, Explosive, Lootable)

/// Whoever owns the props.
class IPDOReceiver {
public:
    virtual ~IPDOReceiver() = default;
    virtual void OnTogglePDO(PseudoDynamicObject& pdo, bool status) = 0;
    virtual void OnPDOBecomeDynamic(PseudoDynamicObject& pdo) = 0;
    virtual void OnPDOLooted() = 0;
};

/// What a prop needs of the others.
struct PDONeighbours {
    IPDOReceiver& receiver;
    UniversalDialing::IUniversalDialer& dialer;
    IRuntimeGeneratorID& generatorId;
    Explosion::IExplosionManager& explosionManager;
    Global::VFX::IVFXManager& vfxManager;
    Global::Sound::ISoundManager& soundManager;
    Pickups::IPickupManager& pickupManager;
    Random& random;
};

/// A visible piece of it.
struct PDOPart {
    Ref<ModelView> FIELD(MeshRenderer);                          ///< none: that of the prop
    std::vector<std::string> FIELD(MeshVariables, {}, "Model");  ///< one of which it is once it has been knocked over
};

struct PDOEffect {
    std::string FIELD(OnTurnDynamicVFXType, "None", "VisualEffect");
    std::string FIELD(OnTurnDynamicSound, "None", "SoundTypes");
    Ref<Object> FIELD(OnTurnDynamicVFXPlace);  ///< none: the prop
};

/// Stands still and costs nothing until something hits it; then it is a body that flies about. Once it lies where the
/// city sleeps, it goes back to its place.
class PseudoDynamicObject : public Component,
                            public virtual IWithID,
                            public virtual ICollisionEnter,
                            public ContactReceiver {
    COMPONENT()

    float FIELD(StayImpulse, 100, "N·s", {0, 1e6});  ///< weaker knocks leave it standing
    int FIELD(bodyMass, 100, "kg", {1, 100000});
    std::vector<PDOPart> FIELD(pdoParts);
    std::vector<PDOEffect> FIELD(onTurnDynamicEffects);
    std::string FIELD(nameForAchievements);
    bool FIELD(seenFromAfar);  ///< tall: where the city sleeps it is still drawn

public:
    int ID() const override { return id; }
    int SpawnSector = 0;

    virtual void SetUpPDO(const PDONeighbours& newNeighbours);
    /// Hidden, it is as it was at first. What is seen from afar can only be bumped into no more.
    virtual void TogglePDO(bool status);
    virtual PDOType GetPDOType() const { return PDOType::Simple; }
    /// Becomes a body; nothing happens when it is one.
    void SetUpRigidBody();

    int BodyMass() const { return bodyMass; }
    Body* RigidbodyInstance() const { return rigidbodyInstance.Get(); }
    bool IsAlreadyDynamic() const { return alreadyDynamic; }
    bool IsShown() const { return shown; }
    bool HasFallen() const { return hasFallen; }  ///< once at least, also if it stands again
    const std::string& NameForAchievements() const { return nameForAchievements; }

protected:
    virtual float GetStayImpulseAtMoment() const { return StayImpulse; }
    virtual void ResetPDO();
    /// Out of sight, whatever it is.
    void Vanish();
    const PDONeighbours& Neighbours() const { return *neighbours; }

private:
    void CollisionEnterReceived(const Collision& collision) override;
    void OnContact(const Collision& collision) override { CollisionEnterReceived(collision); }
    void SetSolid(bool status);

    std::optional<PDONeighbours> neighbours;
    int id = -1;
    bool alreadyDynamic = false, shown = false, hasFallen = false;
    Ref<Body> rigidbodyInstance;
    Vec3 initialPosition;
    Quat initialRotation;
    std::vector<std::string> baseMeshes;  // one for each part
    CollisionEnterFilter collisionEnterFilter;
};

/// On a root object of a location.
class PDOHelper final : public SectorHelper<PseudoDynamicObject> {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::PDOManager

namespace Vontra {
using namespace Zan::Mission::PDOManager;
}
