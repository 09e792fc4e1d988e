R"glsl(
const bool isNight = true;
)glsl"
