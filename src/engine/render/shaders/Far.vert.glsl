R"glsl(
// What is only a few pixels large is lit at its corners: between them one sees no difference.
out vec3 seen;

void main() {
    vec3 point, normal;
    PlacePart(point, normal);
    point = ThickEnough(point, sideLight.z * distance(point, eye.xyz));
    vec3 way = point - eye.xyz;
    float far2 = dot(way, way);
    vec3 ray = way * inversesqrt(far2);
    vec3 light = ToLight(paint.rgb) * (LightOn(point, normalize(normal), ray) + extra.x * 4.0 * skyFill.w);
    seen = ToPicture(InHaze(light, point.y, ray, far2));
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
