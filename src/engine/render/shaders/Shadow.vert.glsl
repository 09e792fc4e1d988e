R"glsl(
uniform mat4 worldToSun;

void main() {
    vec3 point, normal;
    PlacePart(point, normal);
    gl_Position = worldToSun * vec4(point, 1.0);
}
)glsl"
