R"glsl(
// The parts' "end": metres of shallow water at the left side (x); how far the waves have moved (z, w).
out vec3 point;
out float toShore;
flat out vec4 color;
flat out float shallow;
flat out vec2 moved;

void main() {
    Tell();
    vec3 normal;
    vec3 local = corner.xyz * form.xyz;
    vec4 four = vec4(local, 1.0);
    point = vec3(dot(row0, four), dot(row1, four), dot(row2, four));
    toShore = local.x + form.x;
    color = vec4(ToLight(paint.rgb), paint.a);
    shallow = end.x;
    moved = end.zw;
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
