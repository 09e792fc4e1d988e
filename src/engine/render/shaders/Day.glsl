R"glsl(
const bool isNight = false;
)glsl"
