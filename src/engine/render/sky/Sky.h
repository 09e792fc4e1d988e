#pragma once

#include "engine/data/Assets.h"
#include "engine/data/Describe.h"
#include "engine/math/Color.h"
#include "engine/math/Vec3.h"

namespace engine {

/// The light of a time of day. Light is linear and may exceed 1; colours are as seen in a picture.
struct Sky {
    DECLARE_ASSET("skies")

    float FIELD(sunHeight, 48, "degrees", {0, 90});
    float FIELD(sunHeading, 220, "degrees");  ///< where it stands, clockwise from z; at night it is the moon
    Vec3 FIELD(sunLight, Vec3(1.08f, 0.95f, 0.74f));
    Vec3 FIELD(skyFill, Vec3(0.35f, 0.4f, 0.57f));      ///< what reaches shaded surfaces from above
    Vec3 FIELD(groundFill, Vec3(0.27f, 0.22f, 0.21f));  ///< and from below
    Color FIELD(zenith, Color::Hex(0x2f7fdc));
    Color FIELD(horizon, Color::Hex(0xb4dff5));
    Vec3 FIELD(glow, Vec3(0.12f, 0.09f, 0.04f));    ///< of the sky near the sun
    float FIELD(hazeDistance, 330, "m", {1, 1e6});  ///< where haze covers half
    float FIELD(sheen, 0.35f);                      ///< sunlight mirrored by the road
    float FIELD(litWindows, 0, "share", {0, 1});
    float FIELD(lamps, 0.25f, "share", {0, 4});  ///< how much of their own light lamps show
    int FIELD(clouds, 26, "", {0, 200});
    bool FIELD(night, false);  ///< no sun shadows; lamps light the streets, stars shine

    Vec3 ToSun() const;
};

}  // namespace engine
