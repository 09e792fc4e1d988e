R"glsl(
uniform sampler2DShadow shadowMap;
uniform sampler2D lampLight;

/// The map holds a coarse picture of 1536 pixels and above it a fine one of 1024.
float SunShadow(vec3 point, vec3 normal) {
    const vec2 size = vec2(1536.0, 2560.0);
    vec4 raised = vec4(point + normal * 0.1, 1.0);
    vec3 place = (worldToNearShadow * vec4(point + normal * 0.04, 1.0)).xyz;
    vec2 pixels = (place.xy * 0.5 + 0.5) * 1024.0 + vec2(0.0, 1536.0);
    if (max(abs(place.x), abs(place.y)) > 0.99) {
        place = (worldToFarShadow * raised).xyz;
        pixels = (place.xy * 0.5 + 0.5) * 1536.0;
        if (max(abs(place.x), abs(place.y)) > 0.99) return 1.0;
    }
    const vec2 apart = vec2(0.45, 0.2);
    float depth = place.z * 0.5 + 0.5;
    return 0.5 * (texture(shadowMap, vec3((pixels - apart) / size, depth)) +
                  texture(shadowMap, vec3((pixels + apart) / size, depth)));
}

/// What a white surface reflects: sunlight, light from sky and ground, and lamps.
vec3 LightOn(vec3 point, vec3 normal, vec3 ray) {
    float facing = max(dot(normal, toSun.xyz), 0.0);
    float shadow = sunLight.w > 0.0 ? SunShadow(point, normal) : 1.0;
    float mirror = max(dot(vec3(ray.x, -ray.y, ray.z), toSun.xyz), 0.0);
    float mirror2 = mirror * mirror, mirror4 = mirror2 * mirror2, mirror8 = mirror4 * mirror4;
    vec3 direct = sunLight.rgb * (facing * shadow * (1.0 + toSun.w * mirror8 * mirror8));

    // Walls that look to different sides differ in the shade too, and darken towards their foot.
    vec2 sunwards = normalize(toSun.xz);
    float side = 0.16 * dot(normal.xz, vec2(sunwards.y, -sunwards.x)) + 0.1 * dot(normal.xz, sunwards);
    float low = max(0.0, 0.38 - 0.55 * point.y);
    float corner = 1.0 - 2.2 * (1.0 - max(normal.y, 0.0)) * low * low;
    vec3 fill = mix(groundFill.rgb, skyFill.rgb, normal.y * 0.5 + 0.5) * ((1.0 + side) * corner);
    if (lampMap.w > 0.0) {
        vec3 lamps = texture(lampLight, (point.xz - lampMap.xy) * lampMap.z + 0.5).rgb;
        fill *= 1.0 + lampMap.w * lamps * lamps * clamp(1.25 - 0.14 * point.y, 0.0, 1.0);
    }
    return direct + fill;
}

/// With the haze before it.
vec3 InHaze(vec3 light, float height, vec3 ray, float far) {
    float thin = far / zenith.w;
    float haze = 0.96 * (1.0 - 1.0 / (1.0 + thin * thin)) * clamp(1.15 - 0.004 * height, 0.3, 1.0);
    return mix(light, Sky(vec3(ray.x, 0.0, ray.z)), haze);
}
)glsl"
