#pragma once

#include "engine/objects/Component.h"
#include "engine/physics/LayerMask.h"

namespace engine {

class NavMesh;
class Navigation;

/// Finds its way over the mesh, and walks it unless it only plans for somebody who moves by himself.
class NavAgent final : public Component {
    COMPONENT()
public:
    float FIELD(speed, 3.5f, "m/s");
    float FIELD(acceleration, 8, "m/s2");
    float FIELD(turnSpeed, 120, "degrees/s");
    float FIELD(stoppingDistance, 0.1f, "m");
    std::string FIELD(walker, "Person");        ///< whose ground it keeps to: one of data/navigation
    LayerMask FIELD(layers, LayerMask::All());  ///< of the ground that it keeps to
    bool FIELD(moves, true);                    ///< false: plans only; its owner says where he is
    bool FIELD(stopped, false);                 ///< keeps its path and stands

    bool IsOnMesh() const { return onMesh; }
    /// On the mesh, where that is within 2 m of its object.
    Vec3 Position() const { return position; }
    /// Puts its object on the mesh near that point; false when there is none within 2 m.
    bool Warp(Vec3 point);
    /// False when no way leads anywhere near it.
    bool SetDestination(Vec3 point);
    void ClearPath();
    bool HasPath() const { return next < corners.size(); }
    Vec3 Destination() const { return destination; }
    /// Along the path, m; 0 without one.
    float RemainingDistance() const;
    /// The next corner, or where it stands.
    Vec3 SteeringTarget() const { return HasPath() ? corners[next] : position; }
    const std::vector<Vec3>& Corners() const { return corners; }
    Vec3 Velocity() const { return velocity; }

private:
    void OnEnabled() override;
    void OnFrame() override;
    void Stand(Vec3 point);
    void Follow();
    void Walk(float delta);

    bool MeshHasChanged();

    Navigation* navigation = nullptr;  // once it has been asked
    const NavMesh* mesh = nullptr;     // that it stands on
    int edition = 0;                   // of that
    bool isCutOff = false;             // its way ends before the goal
    std::vector<Vec3> corners;
    size_t next = 0;
    Vec3 position, destination, velocity;
    bool onMesh = false;
};

}  // namespace engine
