R"glsl(
layout(location = 0) in vec4 corner;
layout(location = 2) in vec4 center;  // of the lamp; the shine's radius
layout(location = 4) in vec3 light;

uniform vec3 right, up;
out vec2 place;
flat out vec3 color;

void main() {
    place = corner.xz;
    color = light;
    vec3 point = center.xyz + (right * corner.x + up * corner.z) * center.w;
    gl_Position = worldToClip * vec4(point, 1.0);
    // As near as twice its radius: neither the lamp itself nor the ground below cuts it.
    vec4 nearest = worldToClip * vec4(mix(center.xyz, eye.xyz, min(2.0 * center.w / distance(center.xyz, eye.xyz), 0.9)), 1.0);
    gl_Position.z = nearest.z / nearest.w * gl_Position.w;
}
)glsl"
