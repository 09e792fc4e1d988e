R"glsl(
uniform sampler2D image;
uniform float lit;

in vec3 point;
in vec2 spot;
in vec4 color;
out vec4 pixel;

void main() {
    vec4 texel = texture(image, spot);
    vec3 way = point - eye.xyz;
    float far2 = dot(way, way);
    vec3 ray = way * inversesqrt(far2);
    vec3 light = color.rgb * ToLight(texel.rgb);
    if (isLit) light *= mix(vec3(1.0), LightOn(point, vec3(0.0, 1.0, 0.0), ray), lit);
    pixel = vec4(ToPicture(InHaze(light, point.y, ray, far2)), color.a * texel.a);
}
)glsl"
