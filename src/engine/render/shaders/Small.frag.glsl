R"glsl(
// Without a graphics card each value of the frame that is read here costs more than a texture: so none is.
in vec3 direct;
in vec4 shade;
in float darkest;
in vec3 fine, far;
in float lamps;
out vec4 pixel;

void main() {
    float low = Depth(shade.w);
    vec3 light = shade.rgb * (1.0 - darkest * low * low);
    if (isNight) {
        light = light * (1.0 + lamps * Lamps(fine.xy, shade.w)) + direct;
    } else {
        light += direct * SunAt(IsFine(fine) ? fine : far);
    }
    pixel = vec4(ToPicture(light), 1.0);
}
)glsl"
