R"glsl(
out vec3 point, normal;
flat out vec4 color;  // light, alpha
flat out float glow;

void main() {
    PlacePart(point, normal);
    color = vec4(ToLight(paint.rgb), paint.a);
    glow = extra.x * 4.0;
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
