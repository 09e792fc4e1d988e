R"glsl(
in vec2 depths;

void main() {
    Shine();
    gl_FragDepth = min(depths.x, depths.y);
}
)glsl"
