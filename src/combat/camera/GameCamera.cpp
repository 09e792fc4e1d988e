#include "combat/camera/GameCamera.h"

#include "core/runtimeid/RuntimeID.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::Camera {

Vec2 GameCamera::GetNearClipPlaneSize() const {
    const View view = gameCamera->GetView();
    return view.HalfExtent(view.nearPlane);
}

bool GameCamera::IsInCameraFrustrum(Vec3 point) const {
    const Vec3 seen = WorldToViewportPoint(point);
    return seen.z > 0 && seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1 &&
           Distance(point, GetGameCameraPosition()) <= gameCamera->FarPlane();
}

bool GameCamera::IsInSight(Vec3 ground, float farthest) const {
    constexpr float Head = 1.6f, Margin = 0.15f;  // m; share of the picture, since he may turn
    const Vec3 point = ground + Vec3::Up() * Head, eye = GetGameCameraPosition(), way = point - eye;
    if (way.Length() > farthest) return false;
    const Vec3 seen = WorldToViewportPoint(point);
    const auto isInside = [](float share) { return share > -Margin && share < 1 + Margin; };
    if (seen.z <= 0 || !isInside(seen.x) || !isInside(seen.y)) return false;
    return !queries->Raycast({eye, way.Normalized()}, way.Length(), {coverLayerMask, Triggers::Ignored});
}

CameraRayResult GameCamera::CastCameraRayByScreenPoint(Vec3 screenPoint) const {
    return GetRayFocus(gameCamera->GetView().ScreenToRay({screenPoint.x, screenPoint.y}), UsualFocusDistance());
}

CameraRayResult GameCamera::GetRayFocus(const Ray& ray, float focusDistance) const {
    CameraRayResult result;
    result.Time = static_cast<float>(GetTime().SinceSceneLoad());
    const auto hit = queries->Raycast(ray, focusDistance, {focusLayerMask, Triggers::Ignored});
    if (!hit) return result;
    result.GotObject = true;
    result.ObjectCollider = hit->collider;
    result.Point = hit->point;
    result.Normal = hit->normal;
    result.Distance = hit->distance;
    const IWithID* const entity = FindComponent<IWithID>(hit->collider->Owner().Root());
    if (entity) result.HittedId = entity->ID();
    return result;
}

}  // namespace Vontra::Zan::Mission::Camera
