R"glsl(
// What is painted on the ground, as the lines of a road. In the picture it is at least a pixel wide, and fades instead:
// thinner lines would break into dots.
uniform vec2 halfPicture;  // px

out vec3 point, normal;
out float cover;
flat out vec3 color;
flat out float glow;

/// px for each metre that a place on the picture moves that way.
vec2 Moved(vec4 place, vec3 way) {
    vec4 change = worldToClip * vec4(way, 0.0);
    return (change.xy * place.w - place.xy * change.w) / (place.w * place.w) * halfPicture;
}

void main() {
    Tell();
    PlacePart(point, normal);
    vec3 right = vec3(row0.x, row1.x, row2.x), forward = vec3(row0.z, row1.z, row2.z);
    bool isSlim = form.x < form.z;
    vec3 across = isSlim ? right : forward, along = isSlim ? forward : right;
    float half_ = isSlim ? form.x : form.z;
    vec4 place = worldToClip * vec4(point, 1.0);
    cover = 1.0;
    if (place.w > 0.5) {  // not behind the eye
        vec2 side = Moved(place, across), line = Moved(place, along);
        float width = 2.0 * half_ * abs(side.x * line.y - side.y * line.x) * inversesqrt(max(dot(line, line), 1e-9));
        cover = clamp(width, 0.05, 1.0);
        point += across * (half_ * (1.0 / cover - 1.0) * (isSlim ? corner.x : corner.z));
    }
    color = ToLight(paint.rgb);
    glow = extra.x * 4.0;
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
