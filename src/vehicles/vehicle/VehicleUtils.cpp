#include "vehicles/vehicle/VehicleUtils.h"

#include <limits>

#include "combat/camera/ICameraManager.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/chance/Pick.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "npc/INPCManager.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/SitNPC.h"
#include "npc/police/IPolicemanHolder.h"
#include "player/humanoid/ModelHelper.h"
#include "player/inventory/IInventoryManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/shoot/IPlayerShootManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/panelmanager/IVehicleView.h"
#include "services/vfx/IVFXManager.h"
#include "vehicles/vehicle/IVehicleManager.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "world/balloons/IAerostatManager.h"
#include "world/district/CarForSpawn.h"
#include "world/pdo/PseudoDynamicObject.h"

namespace Vontra::Zan::Mission::Vehicle::VehicleUtils {

bool PossibleGetInInteract(const IVehiclePresenter& presenter, const IPlayerPresenter& player,
                           const VehicleStatus& status) {
    if (status.AerostatController || status.Info->playerCantUseVehicle) return false;
    const float dot = Dot(presenter.GetRootGameObject().Pose().Up(), player.GetTransform().Pose().Up());
    return status.Info->interactDotRange.InRange(Clamp(dot, -1.0f, 1.0f));
}

void SetupGuns(IPlayerShootManager& shootManager, IInventoryManager& inventoryManager,
               const IDatabaseManager& databaseManager, Zan::Common::PanelManager::UI::IVehicleView& view,
               const IVehiclePresenter& presenter, const VehicleInfo& info) {
    const auto iconOf = [&](const std::string& weapon) {
        return databaseManager.GetInfo<WeaponInfo>(weapon).vehicleShootButtonIcon;
    };
    if (info.mainGunAvailable) {
        view.SetMainShootButtonIcon(iconOf(info.mainGunWeaponName));
        inventoryManager.EquipVehicleWeapon(info.mainGunWeaponName, presenter.GetMainGunsFireTransforms(), 0);
    }
    view.MainShootButtonToggle(info.mainGunAvailable);
    if (info.secondGunAvailable) {
        view.SetSecondShootButtonIcon(iconOf(info.secondGunWeaponName));
        inventoryManager.EquipVehicleWeapon(info.secondGunWeaponName, presenter.GetSecondGunsFireTransforms(), 1);
    }
    view.SecondShootButtonToggle(info.secondGunAvailable);
    view.CrossHairToggle(info.mainGunAvailable || info.secondGunAvailable);
    shootManager.SetAimShoot(false);
}

void SetAimGuns(const ICameraManager& cameraManager, IVehiclePresenter& presenter, float delta) {
    constexpr float CameraRayLenght = 50;  // m
    const Ray view = cameraManager.GetShootRay();
    const Vec3 aim = view.origin + view.direction * CameraRayLenght;
    presenter.MainGunsAimProcess(aim, delta);
    presenter.SecondGunsAimProcess(aim, delta);
}

void ProcessDamageEffect(const VehicleStatus& status, ParentedVFXParameters& effect, IVFXManager& vfxManager,
                         Object* particlePoint) {
    const VehicleInfo& info = *status.Info;
    if (!info.damageEffectParametrs) return;
    const std::string& wanted =
        info.damageEffectParametrs->GetEffectForHP(status.CurrentHealth, static_cast<float>(info.defaultHealth));
    if (wanted == effect.EffectType) return;
    if (effect.EffectType != VisualEffectType::None) vfxManager.StopEffect(effect);
    effect.Set(wanted, particlePoint);
    if (wanted != VisualEffectType::None) vfxManager.PlayEffect(effect);
}

void ClearAreaFromVehicle(Vec3 circleWorldCenter, float radius, const VehicleStatus& status,
                          IVehiclePresenter& presenter, IVehicleManager& owner, IAerostatManager& aerostatManager,
                          Random& random) {
    if (status.RemovableInactiveSector) {
        if (status.AerostatController) aerostatManager.ForceBlow(status.VehicleID);
        owner.RemoveVehicleControl(status.VehicleID);
        return;
    }
    const Vec3 size = status.Info->vehicleDimensions;
    const float reach = Max(size.x, Max(size.y, size.z)) / 2;
    presenter.SetPosition(circleWorldCenter + RandomPointOnCircleEdge(reach + radius, random));
}

std::vector<std::string> RandomNpcNamesFromVehicleSpawn(const CarForSpawn& carForSpawn, Random& random) {
    constexpr int MostAttempts = 10;
    const std::vector<std::string>& all = carForSpawn.NPCName;
    if (all.empty()) return {};
    const auto pick = [&] { return random.Range(0, static_cast<int>(all.size())); };
    std::vector<std::string> names;
    int last = -1;
    for (int left = random.Range(1, 3); left > 0; --left) {
        int index = pick();
        for (int i = 0; i < MostAttempts && index == last && all.size() > 1; ++i) index = pick();
        names.push_back(all[index]);
        last = index;
    }
    return names;
}

namespace {

PolicemanType TypeOf(const VehicleInfo& info) {
    switch (info.prototype) {
        case VehiclePrototype::Tank:
            return PolicemanType::Tank;
        case VehiclePrototype::Heli:
            return PolicemanType::Helicopter;
        case VehiclePrototype::Aircraft:
            return PolicemanType::Aircraft;
        default:
            return info.mainGunAvailable || info.secondGunAvailable ? PolicemanType::Tank : PolicemanType::Car;
    }
}

}  // namespace

void FillPolicemansPositionsFromVehicle(std::vector<Policeman>& positions, const IVehiclePresenter& presenter,
                                        const VehicleStatus& status) {
    if (status.IsDead) return;
    const Vec3 place = presenter.GetPosition();
    const size_t before = positions.size();
    for (const auto& npc : status.NpcStatus) {
        if (!npc || npc->IsDead || npc->Info->fraction != FractionType::Police) continue;
        positions.push_back({{npc->NPCID, place}, PolicemanType::NpcInVehicle});
    }
    if (positions.size() > before) positions.push_back({{status.VehicleID, place}, TypeOf(*status.Info)});
}

float SpeedLostToProp(const Collision& collision, float mass) {
    const auto* const prop = FindComponent<PseudoDynamicObject>(collision.other.Owner().Root());
    if (!prop) return std::numeric_limits<float>::infinity();
    const auto other = static_cast<float>(prop->BodyMass());
    return 2 * other / (mass + other) * collision.relativeVelocity.Length();
}

bool NeedDropToRagdoll(const Collision& collision, const VehicleInfo& info, const IVehiclePresenter& presenter) {
    const float impulse = Min(collision.impulse.Length(), info.mass * SpeedLostToProp(collision, info.mass));
    const auto exceeds = [&](float threshold) { return threshold > 0 && impulse > threshold; };
    return exceeds(info.dropRagdollImpulseThreshold) ||
           (exceeds(info.dropRagdollWithTagImpulseThreshold) && presenter.IsDropRagdollCollider(collision.own));
}

int LetNPCOutOfVehicle(size_t seat, std::vector<SitNPC>& npcSits, VehicleStatus& status, IVehiclePresenter& presenter,
                       INPCManager& npcManager, IPoolManager& poolManager) {
    INPCPresenter& sitting = *std::exchange(npcSits[seat].Presenter, {});
    presenter.GetSeats()[seat].ToggleDamageCollider(false);
    Object& model = sitting.GetModel();
    model.SetActive(true);
    sitting.GetModelHelper().SaveBonesCache();
    Object& place = sitting.GetTransform();
    sitting.DeInit();
    poolManager.ReturnToPool(&place);
    const std::shared_ptr<NPCStatus> npc = std::exchange(status.NpcStatus[seat], {});
    npcManager.TakeControllAboveNPC(model, npc, 0);
    return npc->NPCID;
}

void DropAllNPCToRagdollInVehicle(std::vector<SitNPC>& npcSits, VehicleStatus& status, IVehiclePresenter& presenter,
                                  INPCManager& npcManager, IPoolManager& poolManager, double now) {
    for (size_t i = 0; i < npcSits.size(); ++i) {
        if (!npcSits[i].Presenter) continue;
        status.NpcStatus[i]->NPCDieTime = static_cast<float>(now);
        npcManager.DropNPCToRagdoll(LetNPCOutOfVehicle(i, npcSits, status, presenter, npcManager, poolManager), {});
    }
    npcSits.clear();
    status.NpcStatus.clear();
}

}  // namespace Vontra::Zan::Mission::Vehicle::VehicleUtils
