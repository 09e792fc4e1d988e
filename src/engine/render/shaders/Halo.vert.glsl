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
    point += normalize(eye.xyz - point) * min(center.w, 0.5);  // before the lamp itself
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
