#include "world/map/MapMarkPlacer.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Map {

namespace {

constexpr float FlatArrowBorder = 2;             // m, from an arrow to the edge of a flat map
constexpr float MeshArrowBorder = 0.05f;         // of the picture, the same on a tilted one
constexpr float ArrowHeightOffsetOnMeshMap = 5;  // m
constexpr float ViewportRadius = 0.5f;           // what counts as seen is a disc
constexpr float AdditionalSizeFactorForHighlitedIcon = 0.8f;
constexpr float PerspectiveCameraRangeToDistanceDivider = 6;
constexpr Vec2 ViewportCenter(0.5f, 0.5f);

Vec3 OnMap(Vec3 point, float height) { return {point.x, height, point.z}; }

float YawOf(Vec3 direction) { return std::atan2(direction.x, direction.z) * ToDegrees; }

}  // namespace

MapMarkPlacer::MapMarkPlacer(const Sight& sight)
    : sight(sight), cameraYaw(sight.view.rotation.EulerAngles().y), flat(Quat::Euler(0, sight.rotation, 0)) {
    const Vec2 picture = sight.view.HalfExtent(1) * 2;
    toLens = Matrix::From(sight.view.position, sight.view.rotation, {picture.x, picture.y, 1}).Inverse();
}

bool MapMarkPlacer::IsOffscreen(const MapMark& mark) const {
    if (sight.state == MapCameraState::Ortho) {
        return (mark.Position - sight.center).SquaredLength() > sight.range * sight.range;
    }
    const Vec3 seen = ToViewport(OnMap(mark.Position, IconHeight));
    return seen.z <= 0 || (Vec2(seen.x, seen.y) - ViewportCenter).Length() >= ViewportRadius;
}

SpriteState MapMarkPlacer::StateOf(const MapMark& mark, int highlightedId) const {
    if (sight.drawArrows && mark.SpritePack->ArrowWhenOffscreen && IsOffscreen(mark)) return SpriteState::Arrow;
    return mark.ID == highlightedId ? SpriteState::HighlightedIcon : SpriteState::Icon;
}

MapIconState MapMarkPlacer::FacingOf(const MapSprite& sprite) const {
    const bool isUpright = sight.state == MapCameraState::Perspective && sprite.State != SpriteState::Arrow &&
                           sprite.PerspectiveLookOnCamera;
    return isUpright ? MapIconState::LookOnCamera : MapIconState::Flat;
}

MapMarkPlacer::Place MapMarkPlacer::PlaceOf(const MapMark& mark, const MapSprite& sprite) const {
    if (sprite.State != SpriteState::Arrow) return PlaceIcon(mark, sprite);
    return sight.state == MapCameraState::Ortho ? PlaceFlatArrow(mark, sprite) : PlaceTiltedArrow(mark, sprite);
}

float MapMarkPlacer::SizeOf(const MapSprite& sprite, Vec3 position) const {
    float size = sight.markSize * (1 + sprite.AdditionalSizeFactor);
    if (sprite.State == SpriteState::HighlightedIcon) size += sight.markSize * AdditionalSizeFactorForHighlitedIcon;
    if (sight.state == MapCameraState::Perspective && sprite.State != SpriteState::Arrow) {
        const float up = ToViewport(position).y;  // far ones would be too small
        if (up > 0 && up <= 1) size += up * sight.range / PerspectiveCameraRangeToDistanceDivider;
    }
    return size;
}

MapMarkPlacer::Place MapMarkPlacer::PlaceIcon(const MapMark& mark, const MapSprite& sprite) const {
    const Vec3 position = OnMap(mark.Position, mark.SpritePack->OrderValue + IconHeight);
    Quat rotation = sprite.CanRotate ? Quat::Euler(0, YawOf(mark.Rotation * Vec3::Forward()), 0) : flat;
    if (FacingOf(sprite) == MapIconState::LookOnCamera) {
        const Vec3 way = (position - sight.view.position).Normalized();
        rotation = Quat::Euler(-std::asin(way.y) * ToDegrees, cameraYaw, 0);
    }
    return {position, rotation, SizeOf(sprite, position)};
}

MapMarkPlacer::Place MapMarkPlacer::PlaceFlatArrow(const MapMark& mark, const MapSprite& sprite) const {
    const Vec3 way = (mark.Position - sight.center).Normalized();
    const Vec3 position = OnMap(sight.center + way * (sight.range - FlatArrowBorder), IconHeight);
    return {position, Quat::Euler(0, sprite.CanRotate ? YawOf(way) : 0, 0), SizeOf(sprite, position)};
}

MapMarkPlacer::Place MapMarkPlacer::PlaceTiltedArrow(const MapMark& mark, const MapSprite& sprite) const {
    const View& view = sight.view;
    const Vec3 seen = ToViewport(OnMap(mark.Position, IconHeight));
    const auto inside = [](float share) { return Clamp(share, MeshArrowBorder, 1 - MeshArrowBorder); };
    Vec2 place(inside(seen.x), inside(seen.y));
    if (seen.z <= 0) place = Vec2(1, 1) - place;  // behind the camera left is right
    const Vec2 aside = place - ViewportCenter;
    const float farthest = ViewportRadius - MeshArrowBorder;
    if (aside.Length() > farthest) place = ViewportCenter + aside.Normalized() * farthest;
    const Vec3 position = view.ViewportToWorld({place.x, place.y, sight.range - ArrowHeightOffsetOnMeshMap});
    const Vec3 forward = view.rotation * Vec3::Forward();
    const Vec3 outwards = ProjectOnPlane(position - view.position, forward);
    return {position, Quat::Look(outwards, forward), SizeOf(sprite, position)};
}

}  // namespace Vontra::Zan::Mission::Map
