R"glsl(
// Takes the steps out of edges, where FindEdges.frag.glsl found them: finds where an edge ends on both sides and mixes the pixels across it accordingly.
uniform sampler2D source;
uniform vec2 pixelSize;
out vec4 pixel;

float Bright(vec3 color) { return color.g; }  // near enough, and fast
float At(vec2 place) { return Bright(texture(source, place).rgb); }

/// How far away the edge ends, in pixels, and on which side of its brightness. `off` is for 1, 2, 4 and 8 pixels.
vec2 FindEnd(vec3 off, float steep) {
    if (abs(off.x) >= steep) return vec2(1.5, off.x);
    return abs(off.y) >= steep ? vec2(3.5, off.y) : vec2(7.5, off.z);
}

void main() {
    ivec2 here = ivec2(gl_FragCoord.xy);
    float m = Bright(texelFetch(source, here, 0).rgb);
    float n = Bright(texelFetchOffset(source, here, 0, ivec2(0, 1)).rgb);
    float s = Bright(texelFetchOffset(source, here, 0, ivec2(0, -1)).rgb);
    float e = Bright(texelFetchOffset(source, here, 0, ivec2(1, 0)).rgb);
    float w = Bright(texelFetchOffset(source, here, 0, ivec2(-1, 0)).rgb);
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

    // Written out: software renderers run a loop several times slower.
    vec3 forth = vec3(At(start + 1.5 * along), At(start + 3.5 * along), At(start + 7.5 * along)) - edge;
    vec3 back = vec3(At(start - 1.5 * along), At(start - 3.5 * along), At(start - 7.5 * along)) - edge;
    vec2 forthEnd = FindEnd(forth, steep), backEnd = FindEnd(back, steep);
    vec2 nearest = forthEnd.x < backEnd.x ? forthEnd : backEnd;
    float share = (nearest.y < 0.0) != (m < edge) ? 0.5 - nearest.x / (forthEnd.x + backEnd.x) : 0.0;

    // Single pixels that stand out are softened too.
    float around = (2.0 * (n + s + e + w) + ne + nw + se + sw) / 12.0;
    float alone = smoothstep(0.0, 1.0, clamp(abs(around - m) / (max(max(max(n, s), max(e, w)), m) - min(min(min(n, s), min(e, w)), m) + 0.001), 0.0, 1.0));
    pixel = vec4(texture(source, place + out_ * max(share, alone * alone * 0.6)).rgb, 1.0);
}
)glsl"
