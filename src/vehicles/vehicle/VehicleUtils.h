#pragma once

#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
class Random;
struct Collision;
}  // namespace engine
namespace Vontra::Zan::Common::PanelManager::UI {
class IVehicleView;
}
namespace Vontra::Zan::Common::Pool {
class IPoolManager;
}
namespace Vontra::Zan::Global::Content {
class IDatabaseManager;
}
namespace Vontra::Zan::Global::VFX {
class IVFXManager;
struct ParentedVFXParameters;
}  // namespace Vontra::Zan::Global::VFX
namespace Vontra::Zan::Mission::Aerostat {
class IAerostatManager;
}
namespace Vontra::Zan::Mission::Camera {
class ICameraManager;
}
namespace Vontra::Zan::Mission::Inventory {
class IInventoryManager;
}
namespace Vontra::Zan::Mission::NPC {
class INPCManager;
struct SitNPC;
}  // namespace Vontra::Zan::Mission::NPC
namespace Vontra::Zan::Mission::Player {
class IPlayerPresenter;
}
namespace Vontra::Zan::Mission::PlayerShoot {
class IPlayerShootManager;
}
namespace Vontra::Zan::Mission::Police {
struct Policeman;
}
namespace Vontra::Zan::Mission::TrafficManager {
struct CarForSpawn;
}

namespace Vontra::Zan::Mission::Vehicle {

class IVehicleManager;
class IVehiclePresenter;
struct VehicleInfo;
struct VehicleStatus;

/// What all who own or drive vehicles do with them.
namespace VehicleUtils {

// The player at the wheel:
bool PossibleGetInInteract(const IVehiclePresenter& presenter, const Player::IPlayerPresenter& player,
                           const VehicleStatus& status);
/// He shoots with its guns from now on, and has a button for each kind.
void SetupGuns(PlayerShoot::IPlayerShootManager& shootManager, Inventory::IInventoryManager& inventoryManager,
               const Global::Content::IDatabaseManager& databaseManager,
               Zan::Common::PanelManager::UI::IVehicleView& view, const IVehiclePresenter& presenter,
               const VehicleInfo& info);
/// Turns them to where he looks.
void SetAimGuns(const Camera::ICameraManager& cameraManager, IVehiclePresenter& presenter, float delta);

/// It smokes or burns as badly as it is damaged; `effect` holds what it does now.
void ProcessDamageEffect(const VehicleStatus& status, Global::VFX::ParentedVFXParameters& effect,
                         Global::VFX::IVFXManager& vfxManager, Object* particlePoint);
/// Removes it, or puts it outside of the circle when someone needs it still.
void ClearAreaFromVehicle(Vec3 circleWorldCenter, float radius, const VehicleStatus& status,
                          IVehiclePresenter& presenter, IVehicleManager& owner,
                          Aerostat::IAerostatManager& aerostatManager, Random& random);

// Who else sits in it:
std::vector<std::string> RandomNpcNamesFromVehicleSpawn(const TrafficManager::CarForSpawn& carForSpawn, Random& random);
/// Adds its living policemen and, if there are any, the vehicle.
void FillPolicemansPositionsFromVehicle(std::vector<Police::Policeman>& positions, const IVehiclePresenter& presenter,
                                        const VehicleStatus& status);
/// m/s that a prop can take from it. Props stand as firm as walls until they are hit; from then on they count for what
/// they weigh. Infinite for all else.
float SpeedLostToProp(const Collision& collision, float mass);
/// Whether that impact throws them out.
bool NeedDropToRagdoll(const Collision& collision, const VehicleInfo& info, const IVehiclePresenter& presenter);
/// Whoever sits there goes over to the NPC manager, where he is. His id.
int LetNPCOutOfVehicle(size_t seat, std::vector<NPC::SitNPC>& npcSits, VehicleStatus& status,
                       IVehiclePresenter& presenter, NPC::INPCManager& npcManager,
                       Zan::Common::Pool::IPoolManager& poolManager);
/// Leaves all seats empty. `now` is the game's time.
void DropAllNPCToRagdollInVehicle(std::vector<NPC::SitNPC>& npcSits, VehicleStatus& status,
                                  IVehiclePresenter& presenter, NPC::INPCManager& npcManager,
                                  Zan::Common::Pool::IPoolManager& poolManager, double now);

}  // namespace VehicleUtils
}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
