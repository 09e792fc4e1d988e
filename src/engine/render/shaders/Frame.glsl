R"glsl(
VALUE(mat4, worldToShadow)  // to places in the coarse picture of the shadow map
VALUE(vec4, toFineScale)    // from there to the fine one
VALUE(vec4, toFineOffset)
VALUE(vec4, toWideScale)    // and to the one of the whole neighbourhood
VALUE(vec4, toWideOffset)
VALUE(vec4, eye)            // m; seconds
VALUE(vec4, toSun)          // direction; sheen of the road
VALUE(vec4, sideLight)      // how much brighter walls are that look along x and z; m that a pixel covers 1 m away
VALUE(vec4, sunLight)       // colour
VALUE(vec4, skyFill)        // colour; share of their own light that lamps show
VALUE(vec4, groundFill)     // colour; share of lit windows
VALUE(vec4, zenith)         // colour; square of the distance at which haze covers half
VALUE(vec4, horizon)        // colour
VALUE(vec4, sunGlow)        // colour
VALUE(vec4, lampMap)        // x and z of its centre, 1 / its width, brightness
)glsl"
