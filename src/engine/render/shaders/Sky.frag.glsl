R"glsl(
in vec3 ray;
out vec4 pixel;

void main() {
    vec3 direction = normalize(ray);
    vec3 light = Sky(direction);
    float disc = dot(direction, toSun.xyz);
    light += sunGlow.rgb * sunGlow.w * smoothstep(0.99915, 0.99925, disc);
    pixel = vec4(ToPicture(light), 1.0);
}
)glsl"
