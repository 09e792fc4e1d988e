/*
 * Joins two roles in one object: the engine drives it as a System through private overrides, while
 * game code asks it through the public Queries. Both work on the one Simulation that it owns,
 * which is only declared here so that users of this header need not include Bullet.
 */
#pragma once

#include <memory>

#include "engine/objects/System.h"
#include "engine/physics/PhysicsSettings.h"
#include "engine/physics/Queries.h"

namespace engine {

namespace bullet {
class Simulation;
}

/// Moves bodies, tells components what they touch, and answers queries.
class Physics final : public System, public Queries {
public:
    explicit Physics(const PhysicsSettings& settings = {});
    // Has to stay out of line, since Simulation is incomplete here.
    ~Physics() override;

    std::optional<Hit> Raycast(const Ray& ray, float length, Filter filter) const override;
    std::vector<std::optional<Hit>> RaycastEach(std::span<const Ray> rays, float length, Filter filter) const override;
    std::vector<Hit> RaycastAll(const Ray& ray, float length, Filter filter, int atMost) const override;
    std::optional<Hit> Cast(const Volume& volume, Vec3 direction, float length, Filter filter) const override;
    std::vector<Hit> CastAll(const Volume& volume, Vec3 direction, float length, Filter filter,
                             int atMost) const override;
    std::vector<Collider*> Overlap(const Volume& volume, Filter filter, int atMost) const override;
    bool TouchesAny(const Volume& volume, Filter filter) const override;
    Vec3 Gravity() const override;

    /// For bodies, colliders and joints, which report to it.
    bullet::Simulation& GetSimulation() const { return *simulation; }

private:
    void Solve() override;
    void Deliver() override;
    void WorldEmptied() override;
    uint64_t Hash(uint64_t hash) const override;

    // Const queries can still refresh it, because a const unique_ptr does not make what it points
    // to const.
    std::unique_ptr<bullet::Simulation> simulation;
};

}  // namespace engine
