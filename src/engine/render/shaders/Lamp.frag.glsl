R"glsl(
in vec2 place;
flat in vec3 color;
out vec4 pixel;

void Shine() {
    float near = max(1.0 - dot(place, place), 0.0);
    pixel = vec4(color * near * near, 1.0);
}
)glsl"
