R"glsl(
layout(location = 0) in vec4 corner;    // of a box from -1 to 1
layout(location = 2) in vec4 center;    // of the foot on the ground; darkness
layout(location = 3) in vec4 along;     // direction of the foot's x axis (x, z), half its size (x, z)
layout(location = 4) in float width;    // m

uniform vec3 forward;
out vec3 way;                           // from the eye, for each metre of depth
flat out vec4 footCenter, footAlong;
flat out float footWidth;

void main() {
    vec3 half_ = vec3(along.z + width, 0.12, along.w + width);
    vec3 local = corner.xyz * half_;
    vec3 point = center.xyz + vec3(along.x * local.x - along.y * local.z, local.y, along.y * local.x + along.x * local.z);
    way = point - eye.xyz;
    footCenter = center;
    footAlong = along;
    footWidth = width;
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
