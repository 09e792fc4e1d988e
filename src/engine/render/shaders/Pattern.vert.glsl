R"glsl(
out vec3 point, normal, spot, side;
flat out vec3 color;

void main() {
    Tell();
    PlacePart(point, normal);
    color = ToLight(paint.rgb);
    spot = corner.xyz * form.xyz;
    side = outward;
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
