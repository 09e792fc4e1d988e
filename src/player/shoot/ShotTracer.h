#pragma once

#include "combat/camera/IGameCamera.h"
#include "core/container/Inject.h"
#include "engine/math/Bounds.h"
#include "engine/physics/Physics.h"
#include "player/manager/IPlayerManager.h"
#include "player/shoot/ShotResult.h"

namespace Vontra::Zan::Mission::PlayerShoot {

/// Finds out where the player's bullets go. Neither he nor what he sits in is in their way.
class ShotTracer {
public:
    static constexpr float MaxRayLength = 100;  // m

    void SetLayers(LayerMask shootLayerMask) { layers = shootLayerMask; }
    void SetBoundAngels(float xMaxAngle, float yMaxAngle);
    void UnboundAngels() { shouldClampDir = false; }
    /// He sits in that box, seen from his presenter: shots begin outside of it.
    void SetBoundVolume(const Bounds* innerShooterBounds);

    enum class Start { There, Behind };  ///< behind: 1 m before it, or whoever stands at the muzzle is missed
    ShotResult Trace(Vec3 start, Vec3 way, Start from = Start::There) const;
    /// From the muzzle to where the crosshair is.
    ShotResult Aim(const Object& muzzle) const;

private:
    std::optional<Queries::Hit> Cast(Vec3 start, Vec3 direction, float length) const;
    Vec3 LeaveVolume(Vec3 start, Vec3 direction, float distance) const;

    Inject<Physics> physics;
    Inject<IGameCamera> camera;
    Inject<IPlayerManager> playerManager;

    LayerMask layers;
    bool shouldClampDir = false, isBounded = false;
    float xMaxAngle = 0, yMaxAngle = 0;  // radians
    Bounds bounds;
};

}  // namespace Vontra::Zan::Mission::PlayerShoot
