R"glsl(
uniform mat4 clipToRay;
out vec3 ray;

void main() {
    Tell();
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
    ray = (clipToRay * vec4(corner, 1.0, 1.0)).xyz;
    gl_Position = vec4(corner, 1.0, 1.0);
}
)glsl"
