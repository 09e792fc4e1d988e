R"glsl(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 paint;

out vec3 point;
out vec2 spot;
out vec4 color;

void main() {
    Tell();
    point = place;
    spot = texel;
    color = vec4(ToLight(paint.rgb), paint.a);
    gl_Position = worldToClip * vec4(place, 1.0);
}
)glsl"
