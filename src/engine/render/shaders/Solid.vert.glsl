R"glsl(
out vec3 point, normal;
flat out vec4 color;  // light, alpha
flat out vec2 glow;    // light of its own; how much its outline fades, below 0 its middle

void main() {
    Tell();
    PlacePart(point, normal);
    point = ThickEnough(point, sideLight.z * distance(point, eye.xyz));
    color = vec4(ToLight(paint.rgb), paint.a);
    glow = vec2(extra.x * 4.0, extra.y - extra.z);
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
