R"glsl(
// Day.glsl or Night.glsl comes before this.
uniform sampler2DShadow shadowMap;
uniform sampler2D lampLight;

/// The map holds three pictures, from the bottom: a coarse one of 1536 pixels, a fine one, and one of 1024 pixels that
/// reaches farthest.
float SunShadow(vec3 point, vec3 normal, vec3 ray) {
    const vec2 pixel_ = 1.0 / vec2(1536.0, 4096.0);
    float raised = 0.07 + 0.004 * dot(point - eye.xyz, ray);  // as the pixels grow with the distance
    vec3 place = (worldToShadow * vec4(point + normal * raised, 1.0)).xyz;
    vec3 fine = place * toFineScale.xyz + toFineOffset.xyz, wide = place * toWideScale.xyz + toWideOffset.xyz;
    vec2 offFine = abs(fine.xy - vec2(768.0, 2304.0) * pixel_), offCoarse = abs(place.xy - vec2(768.0) * pixel_);
    bool isFine = offFine.x < 766.0 * pixel_.x && offFine.y < 766.0 * pixel_.y;
    bool isCoarse = offCoarse.x < 766.0 * pixel_.x && offCoarse.y < 766.0 * pixel_.y;
    wide.xy = clamp(wide.xy, vec2(2.0, 3074.0) * pixel_, vec2(1022.0, 4094.0) * pixel_);
    place = isFine ? fine : isCoarse ? place : wide;
    const vec3 apart = vec3(vec2(1.3, 0.75) * pixel_, 0.0);  // wide enough to blur the steps of its pixels
    return 0.5 * (texture(shadowMap, place - apart) + texture(shadowMap, place + apart));
}

/// What a white surface reflects in the shade: light from sky and ground, and lamps.
vec3 LightInShade(vec3 point, vec3 normal) {
    // Walls that look to different sides differ in the shade too, and darken towards the street.
    float side = 1.0 + dot(normal.xz, sideLight.xy);
    float low = clamp(0.38 - 0.55 * point.y, 0.0, 0.38);
    float corner = 1.0 - (2.2 - 2.2 * max(normal.y, 0.0)) * low * low;
    vec3 fill = mix(groundFill.rgb, skyFill.rgb, normal.y * 0.5 + 0.5) * (side * corner);
    if (isNight) {
        vec3 lamps = texture(lampLight, (point.xz - lampMap.xy) * lampMap.z + 0.5).rgb;
        fill *= 1.0 + lampMap.w * lamps * lamps * clamp(1.25 - 0.14 * point.y, 0.0, 1.0);
    }
    return fill;
}

/// The same with the sun.
vec3 LightOn(vec3 point, vec3 normal, vec3 ray) {
    vec3 direct = sunLight.rgb * max(dot(normal, toSun.xyz), 0.0);
    if (!isNight) {
        float mirror = max(dot(vec3(ray.x, -ray.y, ray.z), toSun.xyz), 0.0);
        float mirror2 = mirror * mirror, mirror4 = mirror2 * mirror2, mirror8 = mirror4 * mirror4;
        direct *= SunShadow(point, normal, ray) * (1.0 + toSun.w * mirror8 * mirror8);
    }
    return direct + LightInShade(point, normal);
}

/// With the haze before it. `far2` is the square of the distance.
vec3 InHaze(vec3 light, float height, vec3 ray, float far2) {
    float haze = 0.96 * far2 / (zenith.w + far2) * clamp(1.15 - 0.004 * height, 0.3, 1.0);
    float sun = max(dot(ray.xz, toSun.xz), 0.0), sun2 = sun * sun, sun4 = sun2 * sun2;
    return mix(light, horizon.rgb + sunGlow.rgb * (0.55 * sun4 * sun4 + 0.2 * sun2), haze);
}
)glsl"
