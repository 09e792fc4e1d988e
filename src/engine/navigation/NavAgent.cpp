/*
 * Walks an object over a navigation mesh. Each frame it looks for mesh changes that concern it,
 * passes the corners it has reached, then accelerates and steps along the surface. Stand comes
 * before all of that: it fetches the mesh, notes its edition and snaps the position. The path is
 * what is left of corners from next on, so clearing it or passing the last corner both end it.
 */
#include "engine/navigation/NavAgent.h"

#include <utility>

#include "engine/math/Scalar.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"

namespace engine {

void NavAgent::Stand(Vec3 point) {
    if (!navigation) navigation = &GetWorld().Get<Navigation>();
    mesh = navigation->Mesh(walker);
    edition = mesh ? mesh->Edition() : 0;
    const auto foot = mesh ? mesh->Nearest(point, 2, layers) : std::nullopt;
    onMesh = foot.has_value();
    position = foot.value_or(point);
}

void NavAgent::OnEnabled() {
    ClearPath();
    velocity = {};
    Stand(Pose().Position());
    if (onMesh && moves) Pose().SetPosition(position);
}

bool NavAgent::Warp(Vec3 point) {
    ClearPath();
    velocity = {};
    Stand(point);
    if (onMesh) Pose().SetPosition(position);
    return onMesh;
}

bool NavAgent::SetDestination(Vec3 point) {
    Stand(Pose().Position());
    corners = onMesh ? mesh->FindPath(position, point, layers) : std::vector<Vec3>();
    next = 1;  // the first corner is the start
    destination = point;
    isCutOff = !corners.empty() && Distance(corners.back(), point) > 1;
    return !corners.empty();
}

void NavAgent::ClearPath() {
    corners.clear();
    next = 0;
}

float NavAgent::RemainingDistance() const {
    float distance = 0;
    Vec3 from = position;
    for (size_t i = next; i < corners.size(); ++i) {
        distance += Distance(from, corners[i]);
        from = corners[i];
    }
    return distance;
}

void NavAgent::OnFrame() {
    if (MeshHasChanged()) {
        // Both ways go through Stand, which takes up the new mesh and edition.
        HasPath() ? void(SetDestination(destination)) : Stand(Pose().Position());
    } else if (!moves) {
        Stand(Pose().Position());
    }
    Follow();
    if (moves && onMesh) Walk(GetTime().Delta());
}

/// Where it stands or on the way that is left. Shorter ways that open are for those who plan anew.
bool NavAgent::MeshHasChanged() {
    if (mesh != navigation->Mesh(walker)) return true;
    if (!mesh || edition == mesh->Edition()) return false;
    std::vector<Vec3> way{position};
    if (HasPath()) way.insert(way.end(), corners.begin() + static_cast<std::ptrdiff_t>(next), corners.end());
    // The edition moves on even when the answer is no, so each change is examined once.
    return !onMesh || mesh->HasChanged(std::exchange(edition, mesh->Edition()), way, isCutOff);
}

/// Passes corners that have been reached.
void NavAgent::Follow() {
    while (HasPath()) {
        // Corners on the way count from 0.2 m, so that a walker needn't hit them exactly.
        const float reach = next + 1 == corners.size() ? stoppingDistance : 0.2f;
        if ((corners[next] - position).Flat().Length() > reach) return;
        ++next;
    }
}

void NavAgent::Walk(float delta) {
    if (delta <= 0) return;
    Vec3 wanted;
    // From v² = 2as: with acceleration 8 and 0.5 m left, 2.8 m/s is allowed; 3.5 m/s needs 0.77 m.
    if (HasPath() && !stopped) {
        // Brakes so as to stand at the end.
        const float allowed = Min(speed, std::sqrt(2 * acceleration * RemainingDistance()));
        wanted = (SteeringTarget() - position).Flat().Normalized() * allowed;
    }
    velocity = MoveTowards(velocity, wanted, acceleration * delta);
    if (velocity.SquaredLength() == 0) return;
    const Vec3 before = position;
    position = mesh->Step(position, position + velocity * delta, layers);
    // Taken from the step really made, so speed into a wall is lost instead of building up.
    velocity = ((position - before) / delta).Flat();
    Pose().SetPosition(position);
    if (velocity.SquaredLength() > 0.01f) {
        Pose().SetRotation(RotateTowards(Pose().Rotation(), Quat::Look(velocity), turnSpeed * delta));
    }
}

}  // namespace engine
