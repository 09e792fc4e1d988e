R"glsl(
// Copies the picture and marks its edges in the depth buffer.
uniform sampler2D source;
out vec4 pixel;

void main() {
    ivec2 here = ivec2(gl_FragCoord.xy);
    pixel = vec4(texelFetch(source, here, 0).rgb, 1.0);
    float n = texelFetchOffset(source, here, 0, ivec2(0, 1)).g;
    float s = texelFetchOffset(source, here, 0, ivec2(0, -1)).g;
    float e = texelFetchOffset(source, here, 0, ivec2(1, 0)).g;
    float w = texelFetchOffset(source, here, 0, ivec2(-1, 0)).g;
    float high = max(max(max(n, s), max(e, w)), pixel.g), low = min(min(min(n, s), min(e, w)), pixel.g);
    gl_FragDepth = high - low < max(0.05, high * 0.125) ? 1.0 : 0.0;
}
)glsl"
