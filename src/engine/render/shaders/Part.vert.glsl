R"glsl(
layout(location = 0) in vec4 corner;  // of a box from -1 to 1, before the rounding goes on top; w: 1 for balls
layout(location = 1) in vec3 outward;
layout(location = 2) in vec4 row0;
layout(location = 3) in vec4 row1;
layout(location = 4) in vec4 row2;
layout(location = 5) in vec4 form;    // half size, rounding
layout(location = 6) in vec4 end;     // share of the upper end's size, its shift
layout(location = 7) in vec4 paint;   // colour, alpha
layout(location = 8) in vec4 extra;   // glow, softness, hollowness

void PlacePart(out vec3 point, out vec3 normal) {
    vec3 inner = corner.xyz * (form.xyz - form.w) + outward * form.w;
    float height = inner.y / max(form.y, 0.001) * 0.5 + 0.5;
    vec2 widthChange = end.xy - 1.0;
    vec3 local = inner;
    local.xz = inner.xz * (1.0 + widthChange * height) + end.zw * height;
    // Sides that lean look up or down.
    vec2 lean = (sign(outward.xz) * form.xz * widthChange + end.zw) / max(2.0 * form.y, 0.001);
    vec3 look = outward / mix(vec3(1.0), form.xyz, corner.w);
    look.y -= dot(outward.xz, lean);
    vec4 place = vec4(local, 1.0);
    point = vec3(dot(row0, place), dot(row1, place), dot(row2, place));
    normal = vec3(dot(row0.xyz, look), dot(row1.xyz, look), dot(row2.xyz, look));
}

/// Wires and bars are drawn a little more than a pixel thick at least, or not at all unless they glow: thinner ones would
/// break into dots.
vec3 ThickEnough(vec3 point, float pixel) {
    float length_ = max(max(form.x, form.y), form.z), thick = min(min(form.x, form.y), form.z);
    float second = form.x + form.y + form.z - length_ - thick, missing = 0.6 * pixel - second;
    if (missing <= 0.0 || second * 12.0 > length_) return point;
    if (second < 0.1 * pixel && extra.x == 0.0) return vec3(row0.w, row1.w, row2.w);
    vec3 aside = corner.xyz * vec3(lessThan(form.xyz, vec3(length_))) * missing;
    return point + vec3(dot(row0.xyz, aside), dot(row1.xyz, aside), dot(row2.xyz, aside));
}
)glsl"
