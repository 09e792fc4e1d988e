#pragma once

#include "engine/math/Quat.h"
#include "engine/math/Ray.h"

namespace engine {

/// Where a camera stands, its lens, and the picture it makes. Plain maths: works without anything drawn.
///
/// World points are in metres. Viewport points go from (0, 0) at the picture's lower left to (1, 1), screen points
/// count pixels from there; the z of both is the depth, in metres before the camera.
struct View {
    Vec3 position;
    Quat rotation;
    float fieldOfView = 60;      ///< degrees from the lower to the upper edge
    float orthographicSize = 0;  ///< m from the centre to the upper edge; 0: perspective
    float nearPlane = 0.3f;      ///< m
    float farPlane = 1000;       ///< m
    float width = 1280;          ///< px
    float height = 720;          ///< px

    bool IsOrthographic() const { return orthographicSize > 0; }
    /// Half the width and height of what is seen at that depth, in metres.
    Vec2 HalfExtent(float depth) const;

    Vec3 WorldToViewport(Vec3 point) const;
    Vec3 ViewportToWorld(Vec3 point) const;
    Vec3 ViewportToScreen(Vec3 point) const { return {point.x * width, point.y * height, point.z}; }
    Vec3 ScreenToViewport(Vec3 point) const { return {point.x / width, point.y / height, point.z}; }
    Vec3 WorldToScreen(Vec3 point) const { return ViewportToScreen(WorldToViewport(point)); }
    Vec3 ScreenToWorld(Vec3 point) const { return ViewportToWorld(ScreenToViewport(point)); }

    /// Starts on the near plane.
    Ray ViewportToRay(Vec2 point) const;
    Ray ScreenToRay(Vec2 point) const { return ViewportToRay({point.x / width, point.y / height}); }
};

}  // namespace engine
