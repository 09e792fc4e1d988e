#include <cmath>

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "movement/ability/BaseAbility.h"
#include "movement/climb/IWallClimbPlayerActor.h"
#include "movement/climb/WallClimbAbilityParametrs.h"
#include "player/actors/ModeSubscriptions.h"
#include "player/inventory/IInventoryManager.h"
#include "world/staticcolliders/IStaticColliderManager.h"

namespace Vontra::Zan::Mission::Ability::WallClimb {

/// Who is in the air beside a wall takes hold of it, and climbs for as long as there is one.
class WallClimbAbilityController final : public BaseAbility {
    RECORD()

    static constexpr float TopUpRaycastOffset = 1.7f, BotUpRaycastOffset = 0.2f;  // m above his feet
    static constexpr float SideAngleRaycastOffset = 0.45f;                        // aside for each metre ahead
    static constexpr float MaxSurfaceNormalY = 0.5f;                              // of what counts as a wall

    Inject<IWallClimbPlayerActor> wallClimbPlayerActor;
    Inject<IInputManager> inputManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IStaticColliderManager> staticColliderManager;
    Inject<Physics> physics;

    using Wall = std::optional<Queries::Hit>;
    const WallClimbAbilityParametrs* parametrs = nullptr;
    ModeSubscriptions subscriptions;
    bool isClimbing = false;
    float canClimbTimer = 0;  // s until he looks for walls again
    float xDirection = 0;     // where he last moved along a wall

    void Init(const BaseAbilityParametrs* abilityParametrs) override {
        parametrs = dynamic_cast<const WallClimbAbilityParametrs*>(abilityParametrs);
    }
    void Activate() override {
        subscriptions.Subscribe(*inputManager, InputType::Jump, On<&WallClimbAbilityController::OnJump>(this));
        subscriptions.Subscribe(*inputManager, InputType::HorizontalMove,
                                On<&WallClimbAbilityController::OnHorizontal>(this), LastInput::Told);
    }
    void Deactivate(bool completely) override {
        subscriptions.End();
        if (completely && isClimbing) StopClimbing();
        isClimbing = false;
    }
    void OnJump(float value) {
        if (value != 1 || !isClimbing) return;
        canClimbTimer += parametrs->BreakClimbOnJumpTime;
        StopClimbing();
    }
    void OnHorizontal(float value) {
        if (value != 0) xDirection = value;
    }

    void ProcessUpdate() override {
        if (!parametrs) return;
        if (canClimbTimer > 0) {
            canClimbTimer -= time->Delta();
            return;
        }
        const bool hasHandsFree = !IsOnGround() && !inventoryManager->WeaponIsReloading();
        if (isClimbing) {
            const Wall wall = hasHandsFree ? FindWallToHold() : std::nullopt;
            wall ? wallClimbPlayerActor->WallInfo(wall->normal, wall->distance) : StopClimbing();
        } else if (const Wall wall = hasHandsFree && IsMovingUpOrDown() ? FindWallToBegin() : std::nullopt) {
            StartClimbing(*wall);
        }
    }
    bool IsOnGround() const {
        constexpr float Start = 0.1f, Length = 0.2f;  // m
        const Vec3 from = playerManager->GetPlayerPosition() + Vec3(0, Start, 0);
        return physics->Raycast({from, -Vec3::Up()}, Length, {playerManager->GetGroundedLayerMask(), Triggers::Ignored})
            .has_value();
    }
    bool IsMovingUpOrDown() const {
        constexpr float MinVerticalSpeed = 0.1f;  // m/s
        const Body* const body = Presenter().GetRigidbody();
        return body && std::abs(body->Velocity().y) > MinVerticalSpeed;
    }

    /// `height` above his feet. Only houses and the like can be climbed.
    Wall Feel(float height, Vec3 direction, float ahead = 0) const {
        const Transform& body = PlayersPose();
        const Vec3 from = body.Position() + body.Up() * height + body.Forward() * ahead;
        const Wall hit = physics->Raycast({from, direction.Normalized()}, parametrs->StartClimbDistance,
                                          {parametrs->LayerMask, Triggers::Ignored});
        return hit && staticColliderManager->ColliderIsStatic(*hit->collider) ? hit : std::nullopt;
    }
    Wall FeelAside(float side) const {
        return Feel(TopUpRaycastOffset, PlayersPose().Right() * side, parametrs->ClimbDistance / 2);
    }
    Wall FeelAhead(float height, float side = 0) const {
        return Feel(height, PlayersPose().Forward() + PlayersPose().Right() * side);
    }

    Wall FindWallToBegin() const {
        if (const Wall left = FeelAside(-1)) return left;
        if (const Wall right = FeelAside(1)) return right;
        const Wall ahead = FeelAhead(TopUpRaycastOffset);
        return ahead && FeelAhead(BotUpRaycastOffset) ? ahead : std::nullopt;
    }
    Wall FindWallToHold() const {
        const Wall ahead = FeelAhead(TopUpRaycastOffset);
        if (ahead && std::abs(ahead->normal.y) < MaxSurfaceNormalY) {
            const Wall corner = FeelAside(xDirection > 0 ? 1.0f : -1.0f);
            return corner ? corner : ahead;
        }
        if (FeelAhead(BotUpRaycastOffset)) {
            wallClimbPlayerActor->JumpOnRoof();
            return {};
        }
        return FeelAhead(TopUpRaycastOffset, xDirection < 0 ? SideAngleRaycastOffset : -SideAngleRaycastOffset);
    }

    void StartClimbing(const Queries::Hit& wall) {
        auto* const start = CurrentActorAs<IAvailableToClimbActor>();
        isClimbing = true;
        if (!start || !start->IsCanStartClimb()) return;
        // Beside him: he turns to it, and feels for it on that side meanwhile.
        const float side = Dot(wall.normal, PlayersPose().Right());
        if (std::abs(side) > MaxSurfaceNormalY) xDirection = side;
        start->StartClimb(*parametrs);
        wallClimbPlayerActor->WallInfo(wall.normal, wall.distance);
    }
    void StopClimbing() {
        isClimbing = false;
        if (!wallClimbPlayerActor->IsStopped()) wallClimbPlayerActor->StopClimbing();
    }
};

}  // namespace Vontra::Zan::Mission::Ability::WallClimb
