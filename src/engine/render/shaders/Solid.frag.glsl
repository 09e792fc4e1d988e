R"glsl(
in vec3 point, normal;
flat in vec4 color;
flat in vec2 glow;
out vec4 pixel;

void main() {
    vec3 way = point - eye.xyz;
    float far2 = dot(way, way);
    vec3 ray = way * inversesqrt(far2);
    vec3 up = normalize(normal);
    vec3 light = color.rgb * (LightOn(point, up, ray) + glow.x * skyFill.w);
    float facing = clamp(-dot(up, ray), 0.0, 1.0);
    float left = glow.y < 0.0 ? 1.0 - facing : facing;
    pixel = vec4(ToPicture(InHaze(light, point.y, ray, far2)), color.a * mix(1.0, left * left, abs(glow.y)));
}
)glsl"
