R"glsl(
in vec3 point, normal;
in float cover;
flat in vec3 color;
flat in float glow;
out vec4 pixel;

void main() {
    vec3 way = point - eye.xyz;
    float far2 = dot(way, way);
    vec3 ray = way * inversesqrt(far2);
    vec3 light = color * (LightOn(point, normalize(normal), ray) + glow * skyFill.w);
    pixel = vec4(ToPicture(InHaze(light, point.y, ray, far2)), cover);
}
)glsl"
