#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/data/Describe.h"
#include "engine/navigation/NavGeometry.h"
#include "engine/physics/LayerMask.h"

namespace engine {

/// Who a mesh is made for: data/navigation/<name>.json5
struct NavSettings {
    static constexpr const char* Folder = "navigation";

    float FIELD(radius, 0.35f, "m", {0.05, 5});
    float FIELD(height, 1.8f, "m", {0.1, 10});
    float FIELD(climb, 0.4f, "m", {0, 5});       ///< the highest step
    float FIELD(slope, 45, "degrees", {0, 89});  ///< the steepest ground
    float FIELD(cell, 0.3f, "m", {0.05, 2});     ///< the mesh follows walls this closely
};

class NavTileStore;

/// The ground that one kind of walkers can walk on, and the ways over it. Grounds join and leave it, and where two meet
/// one can walk from one to the other. It is made in square tiles, on all cores; the result is always the same.
class NavMesh {
public:
    using Ground = std::shared_ptr<const NavGeometry>;

    /// At first of that ground, if any. Tiles that the store knows aren't made anew; without one it has its own.
    explicit NavMesh(const NavSettings& settings, Ground ground = nullptr,
                     std::shared_ptr<NavTileStore> store = nullptr);
    ~NavMesh();
    NavMesh(NavMesh&&) noexcept;

    /// Tiles that other threads make while the game goes on.
    struct Work;
    /// A ground is there from the moment its work is finished.
    std::shared_ptr<Work> Join(Ground ground);
    /// A ground goes at once; what it shared with others is open again when the work is finished.
    std::shared_ptr<Work> Leave(const Ground& ground);
    /// Adds up to so many of its tiles, and waits for them if need be. True once all are there. What a later work makes
    /// anew, or takes away, is left out.
    bool Finish(Work& work, size_t atMost = ~size_t());
    /// Whether Finish needn't wait.
    static bool IsReady(const Work& work);
    bool IsEmpty() const;

    // All of these keep to ground on the given layers.
    std::optional<Vec3> Nearest(Vec3 point, float radius, LayerMask layers = LayerMask::All()) const;
    /// Corner points, the start first; empty when either end is off the mesh by more than 2 m. Where the way is cut off
    /// it ends as near as it gets.
    std::vector<Vec3> FindPath(Vec3 from, Vec3 to, LayerMask layers = LayerMask::All()) const;
    /// Where a short step ends: on the ground, and sliding along edges instead of leaving the mesh.
    Vec3 Step(Vec3 from, Vec3 to, LayerMask layers = LayerMask::All()) const;

    /// Whether one of a ground's obstacles closes what is under it. At first none does.
    void SetClosed(const NavGeometry& ground, int obstacle, bool closed);

    /// Another number after each change.
    int Edition() const;
    /// Whether something has changed on that way since that edition, or a way that is cut off may go on now. True also
    /// where that is forgotten.
    bool HasChanged(int edition, std::span<const Vec3> way, bool isCutOff) const;
    /// Lets go of the changes that were there at the last call. Once a frame is enough for walkers, who ask in each.
    void ForgetChanges();

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
