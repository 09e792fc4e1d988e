R"glsl(
uniform sampler2D depthMap;
uniform vec3 forward;
uniform vec2 planes;  // near, far

in vec3 way;
flat in vec4 footCenter, footAlong;
flat in float footWidth;
out vec4 pixel;

void main() {
    float stored = texelFetch(depthMap, ivec2(gl_FragCoord.xy), 0).r * 2.0 - 1.0;
    float depth = 2.0 * planes.x * planes.y / (planes.x + planes.y - stored * (planes.y - planes.x));
    vec3 offset = eye.xyz + way * (depth / dot(way, forward)) - footCenter.xyz;
    vec2 onGround = vec2(dot(offset.xz, footAlong.xy), dot(offset.xz, vec2(-footAlong.y, footAlong.x)));
    float away = length(max(abs(onGround) - footAlong.zw, 0.0)) / footWidth;
    float near = max(1.0 - away, 0.0) * max(1.0 - abs(offset.y) / 0.12, 0.0);
    if (near <= 0.0) discard;
    pixel = vec4(0.0, 0.0, 0.0, footCenter.w * near * max(1.0 - away, 0.0));
}
)glsl"
