R"glsl(
in vec3 point, across;
in vec2 place;
flat in vec3 normal;
flat in vec4 color, cells;
flat in vec2 glass;
flat in float house;
out vec4 pixel;

const float recess = 0.16;  // m, of the panes in the wall

float Chance(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233)) + house * 17.17) * 43758.5453); }

/// How much of the pixel lies within `half_` of the middle, on both axes.
float Covered(vec2 offset, vec2 half_, vec2 pixel_) {
    vec2 share = clamp((half_ - abs(offset)) / pixel_ + 0.5, 0.0, 1.0);
    return share.x * share.y;
}

vec3 Pane(vec2 cell, vec3 ray) {
    float chance = Chance(cell);
    float facing = max(-dot(normal, ray), 0.0);
    vec3 mirrored = ray + 2.0 * facing * normal;
    mirrored.y = abs(mirrored.y);
    vec3 light = mix(vec3(0.0121, 0.0222, 0.034), Sky(mirrored), 0.2 + 0.55 * (1.0 - facing) * (1.0 - facing));
    light *= 0.75 + 0.5 * chance;
    float lit = fract(chance * 57.31);
    if (lit < groundFill.w * (point.y < 5.0 ? 2.0 : 1.0)) {  // shops stay open for longer
        float warm = fract(chance * 231.7);
        light = warm > 0.86 ? vec3(0.42, 0.56, 0.72) : mix(vec3(0.55, 0.28, 0.087), vec3(1.0, 0.886, 0.567), warm);
    }
    return light;
}

void main() {
    vec3 way = point - eye.xyz;
    float far2 = dot(way, way);
    vec3 ray = way * inversesqrt(far2);
    vec3 light = color.rgb * (looksAway ? LightInShade(point, normal) : LightOn(point, normal, ray));

    vec2 size = cells.zw, pixel_ = max(fwidth(place), 1e-4);
    vec2 cell = floor(place / size);
    vec2 offset = place - (cell + 0.5) * size, half_ = glass * size * 0.5;
    float opening = Covered(offset, half_, pixel_);
    float blur = clamp(max(pixel_.x / size.x, pixel_.y / size.y) * 1.6 - 0.6, 0.0, 1.0);
    opening = mix(opening, glass.x * glass.y, blur);
    if (opening > 0.0) {
        // The pane lies deeper than the wall: from the side one sees the edge of the opening, and its shadow on the glass.
        float depth = max(-dot(normal, ray), 0.05);
        vec2 deeper = offset + vec2(dot(across, ray), ray.y) * (recess / depth);
        float pane = mix(Covered(deeper, half_, pixel_), 1.0, blur);
        float sunny = dot(normal, toSun.xyz);
        vec2 towardsSun = vec2(dot(across, toSun.xyz), toSun.y) * (recess / max(sunny, 0.15));
        float shaded = sunny > 0.0 ? 1.0 - Covered(deeper + towardsSun, half_, pixel_) : step(half_.y - recess, deeper.y);
        vec3 glassLight = Pane(cell, ray) * (1.0 - 0.55 * shaded * (1.0 - blur));
        light = mix(light, mix(light * 0.55, glassLight, pane), opening);
    }
    // A light sill.
    float sill = Covered(offset + vec2(0.0, half_.y + 0.06), vec2(half_.x, 0.06), pixel_) * (1.0 - blur);
    light *= 1.0 + 0.3 * sill * step(0.01, glass.x * (1.0 - glass.y));
    pixel = vec4(ToPicture(InHaze(light, point.y, ray, far2)), 1.0);
}
)glsl"
