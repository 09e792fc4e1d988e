R"glsl(
layout(location = 0) in vec4 corner;    // of a box from -1 to 1
layout(location = 2) in vec4 center;    // of the foot on the ground; darkness
layout(location = 3) in vec4 along;     // direction of the foot's x axis (x, z), half its size (x, z)
layout(location = 4) in float width;    // m

uniform vec2 planes;                    // near, far
out vec3 way;                           // from the eye
flat out vec4 eyeFromFoot, footAlong;   // and darkness
flat out vec3 foot;                     // its width; 1 / depth at the near plane, and how much less that is at the far one

void main() {
    vec3 half_ = vec3(along.z + width, 0.12, along.w + width);
    vec3 local = corner.xyz * half_;
    vec3 point = center.xyz + vec3(along.x * local.x - along.y * local.z, local.y, along.y * local.x + along.x * local.z);
    way = point - eye.xyz;
    eyeFromFoot = vec4(eye.xyz - center.xyz, center.w);
    footAlong = along;
    foot = vec3(width, 1.0 / planes.x, 1.0 / planes.x - 1.0 / planes.y);
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
