R"glsl(
in vec3 ray;
out vec4 pixel;

void main() {
    vec3 direction = normalize(ray);
    vec3 light = Sky(direction);
    if (isNight) {  // stars, thinner towards the horizon
        vec3 cell = floor(direction * 140.0), inside = fract(direction * 140.0) - 0.5;
        float chance = fract(sin(dot(cell, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
        float star = step(0.992, chance) * smoothstep(0.3, 0.0, length(inside)) * fract(chance * 977.0);
        light += star * clamp(direction.y * 2.0 - 0.1, 0.0, 1.0) * 0.6;
    } else {
        float disc = dot(direction, toSun.xyz);
        light += sunGlow.rgb * (6.0 * clamp((disc - 0.99915) * 1e4, 0.0, 1.0));
    }
    pixel = vec4(ToPicture(light), 1.0);
}
)glsl"
