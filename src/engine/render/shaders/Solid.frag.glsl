R"glsl(
in vec3 point, normal;
flat in vec4 color;
flat in float glow;
out vec4 pixel;

void main() {
    vec3 way = point - eye.xyz;
    float far = length(way);
    vec3 ray = way / far;
    vec3 light = color.rgb * (LightOn(point, normalize(normal), ray) + glow * skyFill.w);
    pixel = vec4(ToPicture(InHaze(light, point.y, ray, far)), color.a);
}
)glsl"
