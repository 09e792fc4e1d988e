R"glsl(
// The parts' "end" holds the size of a window's cell in metres, and the glass's share of it.
out vec3 point, across;       // across: from left to right on the wall, seen from outside
out vec2 place;               // m from the wall's lower left
flat out vec3 normal;
flat out vec4 color, cells;   // cells: number, size in metres
flat out vec2 glass;
flat out float house;         // a number of its own

void main() {
    Tell();
    vec3 local = corner.xyz * form.xyz;
    vec4 four = vec4(local, 1.0);
    point = vec3(dot(row0, four), dot(row1, four), dot(row2, four));
    normal = vec3(dot(row0.xyz, outward), dot(row1.xyz, outward), dot(row2.xyz, outward));

    vec3 right = vec3(-outward.z, 0.0, outward.x);
    across = vec3(dot(row0.xyz, right), dot(row1.xyz, right), dot(row2.xyz, right));
    vec2 wall = vec2(dot(abs(right), form.xyz), form.y);
    place = vec2(dot(right, local), local.y) + wall;
    vec2 number = max(floor(2.0 * wall / end.xy + 0.5), 1.0);
    cells = vec4(number, 2.0 * wall / number);
    glass = abs(outward.y) > 0.5 ? vec2(0.0) : end.zw;
    color = vec4(ToLight(paint.rgb), 1.0);
    house = dot(floor(vec2(row0.w, row2.w)), vec2(0.37, 0.71)) + dot(outward, vec3(0.13, 0.0, 0.29));
    // Without a graphics card shadows are read even where they don't count, so walls that look away from the sun have a
    // program of their own; each leaves out those of the other.
    bool isOurs = (dot(normal, toSun.xyz) <= 0.0) == looksAway;
    gl_Position = isOurs ? worldToClip * vec4(point, 1.0) : vec4(0.0, 0.0, 2.0, 1.0);
}
)glsl"
