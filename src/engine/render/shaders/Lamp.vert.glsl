R"glsl(
layout(location = 0) in vec4 corner;
layout(location = 2) in vec4 center;  // of the lit patch; 1 / the map's width
layout(location = 3) in vec4 along;   // direction of its x axis (x, z), half its size
layout(location = 4) in vec3 light;

out vec2 place;
flat out vec3 color;

void main() {
    place = corner.xz;
    color = light;
    vec2 local = corner.xz * along.zw;
    vec2 point = center.xz + vec2(along.x * local.x - along.y * local.y, along.y * local.x + along.x * local.y);
    gl_Position = vec4((point - lampMap.xy) * lampMap.z * 2.0, 0.0, 1.0);
}
)glsl"
