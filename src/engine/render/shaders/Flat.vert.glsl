R"glsl(
// On maps nothing changes the colours between the corners, neither light nor haze nor a texture.
layout(location = 0) in vec3 place;
layout(location = 2) in vec4 paint;

out vec4 seen;

void main() {
    seen = vec4(ToPicture(ToLight(paint.rgb)), paint.a);
    gl_Position = worldToClip * vec4(place, 1.0);
}
)glsl"
