R"glsl(
layout(location = 0) in vec4 corner;
layout(location = 2) in vec4 center;  // of the lamp; the shine's radius
layout(location = 4) in vec3 light;

uniform vec3 right, up;
out vec2 place;
flat out vec3 color;
out vec2 depths;  // of the shine, and of the ground below the lamp

/// Of a level as a point is seen against it from above; it goes on evenly over the picture, also beyond the horizon.
float DepthOfLevel(float height, vec3 point) {
    float rise = point.y - eye.y, fall = height - eye.y;
    if (fall > -0.01) return 1.0;
    vec4 there = worldToClip * vec4(eye.xyz * (rise - fall) + point * fall, rise);
    return there.z / there.w;
}

void main() {
    place = corner.xz;
    color = light;
    vec3 point = center.xyz + (right * corner.x + up * corner.z) * center.w;
    gl_Position = worldToClip * vec4(point, 1.0);
    // As near as twice its radius, and nearer where the ground is: neither the lamp itself nor that cuts it.
    vec4 nearest = worldToClip * vec4(mix(center.xyz, eye.xyz, min(2.0 * center.w / distance(center.xyz, eye.xyz), 0.9)), 1.0);
    depths = vec2(nearest.z / nearest.w, DepthOfLevel(center.y + 0.1, point)) * 0.5 + 0.5;
}
)glsl"
