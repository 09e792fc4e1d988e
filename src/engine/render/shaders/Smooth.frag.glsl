R"glsl(
// Takes the steps out of edges: finds where an edge ends on both sides and mixes the pixels across it accordingly.
uniform sampler2D source;
uniform vec2 pixelSize;
out vec4 pixel;

float Bright(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }
float At(vec2 place) { return Bright(texture(source, place).rgb); }

void main() {
    ivec2 here = ivec2(gl_FragCoord.xy);
    vec3 color = texelFetch(source, here, 0).rgb;
    float m = Bright(color);
    float n = Bright(texelFetchOffset(source, here, 0, ivec2(0, 1)).rgb);
    float s = Bright(texelFetchOffset(source, here, 0, ivec2(0, -1)).rgb);
    float e = Bright(texelFetchOffset(source, here, 0, ivec2(1, 0)).rgb);
    float w = Bright(texelFetchOffset(source, here, 0, ivec2(-1, 0)).rgb);
    float high = max(max(max(n, s), max(e, w)), m), low = min(min(min(n, s), min(e, w)), m);
    float contrast = high - low;
    if (contrast < max(0.03, high * 0.1)) discard;  // what is there already stays; most pixels end here

    float ne = Bright(texelFetchOffset(source, here, 0, ivec2(1, 1)).rgb);
    float nw = Bright(texelFetchOffset(source, here, 0, ivec2(-1, 1)).rgb);
    float se = Bright(texelFetchOffset(source, here, 0, ivec2(1, -1)).rgb);
    float sw = Bright(texelFetchOffset(source, here, 0, ivec2(-1, -1)).rgb);
    float level = abs(ne + se - 2.0 * e) + 2.0 * abs(n + s - 2.0 * m) + abs(nw + sw - 2.0 * w);
    float upright = abs(ne + nw - 2.0 * n) + 2.0 * abs(e + w - 2.0 * m) + abs(se + sw - 2.0 * s);
    bool isLevel = level >= upright;

    float one = isLevel ? n : e, other = isLevel ? s : w;
    bool towardsOne = abs(one - m) >= abs(other - m);
    float across = towardsOne ? one : other;
    float side = towardsOne ? 1.0 : -1.0;
    float edge = 0.5 * (m + across), steep = 0.25 * abs(across - m);

    vec2 place = gl_FragCoord.xy * pixelSize;
    vec2 out_ = (isLevel ? vec2(0.0, side) : vec2(side, 0.0)) * pixelSize;
    vec2 along = (isLevel ? vec2(1.0, 0.0) : vec2(0.0, 1.0)) * pixelSize;
    vec2 start = place + out_ * 0.5;

    float forth = 1.0, back = 1.0;  // pixels to the edge's ends
    float forthEnd = At(start + along) - edge, backEnd = At(start - along) - edge;
    for (int i = 0; i < 8 && (abs(forthEnd) < steep || abs(backEnd) < steep); ++i) {
        float step_ = i < 3 ? 1.0 : i < 6 ? 2.0 : 5.0;
        if (abs(forthEnd) < steep) {
            forth += step_;
            forthEnd = At(start + along * forth) - edge;
        }
        if (abs(backEnd) < steep) {
            back += step_;
            backEnd = At(start - along * back) - edge;
        }
    }
    float nearest = min(forth, back), end = forth < back ? forthEnd : backEnd;
    float share = (end < 0.0) != (m < edge) ? 0.5 - nearest / (forth + back) : 0.0;

    // Single pixels that stand out are softened too.
    float around = (2.0 * (n + s + e + w) + ne + nw + se + sw) / 12.0;
    float alone = smoothstep(0.0, 1.0, clamp(abs(around - m) / contrast, 0.0, 1.0));
    pixel = vec4(texture(source, place + out_ * max(share, alone * alone * 0.6)).rgb, 1.0);
}
)glsl"
