#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Describe.h"
#include "engine/navigation/NavGeometry.h"
#include "engine/physics/LayerMask.h"

namespace engine {

/// The walkers that a mesh is made for.
struct NavSettings {
    float FIELD(radius, 0.35f, "m", {0.05, 5});
    float FIELD(height, 1.8f, "m", {0.1, 10});
    float FIELD(climb, 0.4f, "m", {0, 5});       ///< the highest step
    float FIELD(slope, 45, "degrees", {0, 89});  ///< the steepest ground
    float FIELD(cell, 0.3f, "m", {0.05, 2});     ///< the mesh follows walls this closely
};

/// The ground that can be walked on, and the ways over it.
class NavMesh {
public:
    /// Uses all cores; the result is always the same.
    NavMesh(const NavGeometry& geometry, const NavSettings& settings);
    /// From the cache file if it was made of the same geometry and settings, else built and written there.
    NavMesh(const NavGeometry& geometry, const NavSettings& settings, const std::string& cacheFile);
    ~NavMesh();
    NavMesh(NavMesh&&) noexcept;

    // All of these keep to ground on the given layers.
    std::optional<Vec3> Nearest(Vec3 point, float radius, LayerMask layers = LayerMask::All()) const;
    /// Corner points, the start first; empty when either end is off the mesh by more than 2 m. Where the way is cut off
    /// it ends as near as it gets.
    std::vector<Vec3> FindPath(Vec3 from, Vec3 to, LayerMask layers = LayerMask::All()) const;
    /// Where a short step ends: on the ground, and sliding along edges instead of leaving the mesh.
    Vec3 Step(Vec3 from, Vec3 to, LayerMask layers = LayerMask::All()) const;

    /// Whether one of the geometry's obstacles closes the ground under it. At first none does.
    void SetClosed(int obstacle, bool closed);

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
