R"glsl(
// The pattern is seen on each side from straight ahead; it repeats every 25 cm.
uniform sampler2D image;

in vec3 point, normal, spot, side;
flat in vec3 color;
out vec4 pixel;

void main() {
    vec3 way = point - eye.xyz;
    float far2 = dot(way, way);
    vec3 ray = way * inversesqrt(far2), main_ = abs(side);
    vec2 place = main_.x > max(main_.y, main_.z) ? spot.zy : main_.y > main_.z ? spot.xz : spot.xy;
    vec3 light = color * ToLight(texture(image, place * 4.0).rgb) * LightOn(point, normalize(normal), ray);
    pixel = vec4(ToPicture(InHaze(light, point.y, ray, far2)), 1.0);
}
)glsl"
