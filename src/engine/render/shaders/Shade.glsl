R"glsl(
// Day.glsl or Night.glsl comes before this.
uniform sampler2DShadow shadowMap;
uniform sampler2D lampLight;

// The shadow map holds three pictures, from the bottom: a coarse one of 1536 pixels, a fine one, and one of 1024 pixels that
// reaches farthest.
const vec2 shadowPixel = 1.0 / vec2(1536.0, 4096.0);

/// The place whose shadow a point gets, in the coarse picture.
vec3 InShadowMap(vec3 point, vec3 normal, vec3 ray) {
    float raised = 0.07 + 0.004 * dot(point - eye.xyz, ray);  // as the pixels grow with the distance
    return (worldToShadow * vec4(point + normal * raised, 1.0)).xyz;
}

bool IsWithin(vec2 place, vec2 middle) {
    vec2 off = abs(place - middle * shadowPixel);
    return off.x < 766.0 * shadowPixel.x && off.y < 766.0 * shadowPixel.y;
}
bool IsFine(vec3 fine) { return IsWithin(fine.xy, vec2(768.0, 2304.0)); }

vec3 Fine(vec3 coarse) { return coarse * toFineScale.xyz + toFineOffset.xyz; }
/// The same place, or the one in the widest picture if the coarse one ends before.
vec3 Far(vec3 coarse) {
    vec3 wide = coarse * toWideScale.xyz + toWideOffset.xyz;
    wide.xy = clamp(wide.xy, vec2(2.0, 3074.0) * shadowPixel, vec2(1022.0, 4094.0) * shadowPixel);
    return IsWithin(coarse.xy, vec2(768.0)) ? coarse : wide;
}

float SunAt(vec3 place) {
    const vec3 apart = vec3(vec2(1.3, 0.75) * shadowPixel, 0.0);  // wide enough to blur the steps of its pixels
    return 0.5 * (texture(shadowMap, place - apart) + texture(shadowMap, place + apart));
}

float SunShadow(vec3 point, vec3 normal, vec3 ray) {
    vec3 coarse = InShadowMap(point, normal, ray), fine = Fine(coarse);
    return SunAt(IsFine(fine) ? fine : Far(coarse));
}

/// What a white surface reflects in the open shade: light from sky and ground. Walls that look to different sides differ.
vec3 Fill(vec3 normal) {
    return mix(groundFill.rgb, skyFill.rgb, normal.y * 0.5 + 0.5) * (1.0 + dot(normal.xz, sideLight.xy));
}
/// Walls darken towards the street.
float Depth(float height) { return clamp(0.38 - 0.55 * height, 0.0, 0.38); }
float DarkestCorner(vec3 normal) { return 2.2 - 2.2 * max(normal.y, 0.0); }
/// How much brighter lamps make the shade.
vec3 Lamps(vec2 place, float height) {
    vec3 lamps = texture(lampLight, place).rgb;
    return lamps * lamps * clamp(1.25 - 0.14 * height, 0.0, 1.0);
}
vec2 InLampMap(vec3 point) { return (point.xz - lampMap.xy) * lampMap.z + 0.5; }

vec3 LightInShade(vec3 point, vec3 normal) {
    float low = Depth(point.y);
    vec3 fill = Fill(normal) * (1.0 - DarkestCorner(normal) * low * low);
    return isNight ? fill * (1.0 + lampMap.w * Lamps(InLampMap(point), point.y)) : fill;
}

/// Of sun or moon, if nothing is before it.
vec3 DirectLight(vec3 normal, vec3 ray) {
    vec3 direct = sunLight.rgb * max(dot(normal, toSun.xyz), 0.0);
    if (isNight) return direct;
    float mirror = max(dot(vec3(ray.x, -ray.y, ray.z), toSun.xyz), 0.0);
    float mirror2 = mirror * mirror, mirror4 = mirror2 * mirror2, mirror8 = mirror4 * mirror4;
    return direct * (1.0 + toSun.w * mirror8 * mirror8);
}

vec3 LightOn(vec3 point, vec3 normal, vec3 ray) {
    vec3 direct = DirectLight(normal, ray);
    return LightInShade(point, normal) + (isNight ? direct : direct * SunShadow(point, normal, ray));
}

/// Colour and share of the haze before a point. `far2` is the square of the distance.
vec4 Haze(float height, vec3 ray, float far2) {
    float haze = 0.96 * far2 / (zenith.w + far2) * clamp(1.15 - 0.004 * height, 0.3, 1.0);
    float sun = max(dot(ray.xz, toSun.xz), 0.0), sun2 = sun * sun, sun4 = sun2 * sun2;
    return vec4(horizon.rgb + sunGlow.rgb * (0.55 * sun4 * sun4 + 0.2 * sun2), haze);
}
vec3 InHaze(vec3 light, float height, vec3 ray, float far2) {
    vec4 haze = Haze(height, ray, far2);
    return mix(light, haze.rgb, haze.a);
}
)glsl"
