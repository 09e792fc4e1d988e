#pragma once

#include "engine/render/camera/View.h"
#include "world/map/MapCameraState.h"
#include "world/map/MapMark.h"

namespace Vontra::Zan::Mission::Map {

/// Says where on the map a mark is drawn, how it is turned and how large it is, for one picture.
class MapMarkPlacer {
public:
    static constexpr float IconHeight = -99;  ///< m

    /// How the map is seen now.
    struct Sight {
        View view;
        MapCameraState state{};
        Vec3 center;         ///< of the mark in the middle
        float range = 0;     ///< m
        float rotation = 0;  ///< degrees
        float markSize = 1;  ///< m
        bool drawArrows = false;
    };
    struct Place {
        Vec3 position;
        Quat rotation;
        float scale = 1;

        bool operator==(const Place&) const = default;
    };

    explicit MapMarkPlacer(const Sight& sight);

    SpriteState StateOf(const MapMark& mark, int highlightedId) const;
    MapIconState FacingOf(const MapSprite& sprite) const;
    Place PlaceOf(const MapMark& mark, const MapSprite& sprite) const;

private:
    bool IsOffscreen(const MapMark& mark) const;
    float SizeOf(const MapSprite& sprite, Vec3 position) const;
    Place PlaceIcon(const MapMark& mark, const MapSprite& sprite) const;
    Place PlaceFlatArrow(const MapMark& mark, const MapSprite& sprite) const;
    Place PlaceTiltedArrow(const MapMark& mark, const MapSprite& sprite) const;
    /// As the view would tell, which would work out its lens anew for each mark.
    Vec3 ToViewport(Vec3 point) const {
        const Vec3 seen = toLens.Point(point);
        return {seen.x / seen.z + 0.5f, seen.y / seen.z + 0.5f, seen.z};
    }

    const Sight& sight;
    float cameraYaw;
    Quat flat;      // of icons that lie on the map and don't turn
    Matrix toLens;  // of a tilted map: to widths and heights of the picture that 1 m before the camera has, and to m
};

}  // namespace Vontra::Zan::Mission::Map
