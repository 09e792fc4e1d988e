R"glsl(
vec3 ToLight(vec3 seen) { return seen * seen; }

vec3 ToPicture(vec3 light) {
    vec3 x = light * (1.75 / max(max(light.r, light.g), max(light.b, 1.75)));  // what is too bright keeps its colour
    return sqrt(x * (1.1 + 0.1 * x) / (1.0 + 0.33 * x * x));
}

vec3 Sky(vec3 ray) {
    float up = clamp(ray.y, 0.0, 1.0), low = 1.0 - up, low2 = low * low, low4 = low2 * low2;
    float sun = max(dot(ray, toSun.xyz), 0.0), sun2 = sun * sun, sun4 = sun2 * sun2;
    return mix(zenith.rgb, horizon.rgb, 0.75 * low4 + 0.25 * low) +
           sunGlow.rgb * ((0.55 * sun4 * sun4 + 0.2 * sun2) * (0.35 + 0.65 * low4));
}
)glsl"
