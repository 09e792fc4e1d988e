#pragma once

#include "engine/render/camera/View.h"

namespace engine {

/// The part of the world that a view shows, for quick tests of many balls.
class Frustum {
public:
    explicit Frustum(const View& view);

    float Depth(Vec3 point) const { return Dot(point - position, forward); }  ///< m before the camera
    float DistanceTo(Vec3 point) const { return Distance(position, point); }  ///< m from the eye
    /// The way, or any part of it; flat views see all points from the same side.
    Vec3 ToEye(Vec3 point) const { return orthographic ? -forward : position - point; }
    bool Touches(Vec3 center, float radius) const;
    /// How large a metre is in the picture at that depth; never infinite.
    float PixelsPerMetre(float depth) const {
        return orthographic ? pixels : pixels / (depth > nearPlane ? depth : nearPlane);
    }

private:
    Vec3 position, right, up, forward;
    float nearPlane, farPlane;
    float pixels;  // at a depth of 1 m
    bool orthographic;
    Vec2 slope, reach;  // of the side planes: half width per metre of depth, and what a radius of 1 m adds to it
};

}  // namespace engine
