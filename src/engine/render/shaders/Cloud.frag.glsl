R"glsl(
// White on top, in the colour of the sky below, and fading into the haze above the horizon.
in vec3 point, normal;
flat in vec4 color;
flat in vec2 glow;
out vec4 pixel;

void main() {
    vec3 ray = normalize(point - eye.xyz), up = normalize(normal);
    float lit = clamp(0.45 + 0.55 * dot(up, toSun.xyz) + 0.25 * up.y, 0.0, 1.0);
    vec3 behind = Sky(ray);
    vec3 shade = mix(skyFill.rgb, vec3(dot(skyFill.rgb, vec3(0.3, 0.5, 0.2))), 0.75);  // white in the shade is grey
    vec3 light = mix(shade * 1.3 + 0.25 * behind, sunLight.rgb * 0.75 + shade * 0.8, lit);
    pixel = vec4(ToPicture(mix(light, behind, clamp(1.15 - ray.y * 5.0, 0.12, 1.0))), 1.0);
}
)glsl"
