R"glsl(
uniform sampler2D depthMap;

in vec3 way;
flat in vec4 eyeFromFoot, footAlong;
flat in vec3 foot;
out vec4 pixel;

void main() {
    float depth = 1.0 / (foot.y - foot.z * texelFetch(depthMap, ivec2(gl_FragCoord.xy), 0).r);
    vec3 offset = eyeFromFoot.xyz + way * (depth * gl_FragCoord.w);
    vec2 onGround = vec2(dot(offset.xz, footAlong.xy), dot(offset.xz, vec2(-footAlong.y, footAlong.x)));
    float away = length(max(abs(onGround) - footAlong.zw, 0.0)) / foot.x;
    float near = max(1.0 - away, 0.0) * max(1.0 - abs(offset.y) / 0.12, 0.0);
    if (near <= 0.0) discard;
    pixel = vec4(0.0, 0.0, 0.0, eyeFromFoot.w * near * max(1.0 - away, 0.0));
}
)glsl"
