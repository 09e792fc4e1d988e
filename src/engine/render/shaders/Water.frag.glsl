R"glsl(
in vec3 point;
in float toShore;
flat in vec4 color;
flat in float shallow;
flat in vec2 moved;
out vec4 pixel;

void main() {
    vec3 way = point - eye.xyz;
    float far2 = dot(way, way);
    vec3 ray = way * inversesqrt(far2);
    vec2 place = point.xz + moved;
    float time = eye.w;

    // Three crossing waves; far ones are finer than a pixel and only lift the colour.
    vec2 slope = vec2(0.8, 0.6) * cos(dot(place, vec2(0.8, 0.6)) * 1.3 + time * 1.1) +
                 vec2(-0.5, 0.9) * cos(dot(place, vec2(-0.5, 0.9)) * 2.1 + time * 1.5) +
                 vec2(0.3, -1.0) * cos(dot(place, vec2(0.3, -1.0)) * 3.7 - time * 2.0);
    float calm = 1.0 / (1.0 + sqrt(far2) * 0.02);
    vec3 normal = normalize(vec3(slope.x * 0.05 * calm, 1.0, slope.y * 0.05 * calm));
    float facing = max(-dot(normal, ray), 0.0);
    vec3 mirrored = reflect(ray, normal);
    mirrored.y = abs(mirrored.y);

    vec3 body = color.rgb;
    float foam = 0.0;
    if (shallow > 0.0) {
        float near = clamp(1.0 - toShore / shallow, 0.0, 1.0);
        body = mix(body, vec3(0.16, 0.62, 0.6), near * near);
        float swell = sin(place.y * 0.09) * 1.3 + sin(place.y * 0.23 + 1.7) * 0.6;
        for (int line = 0; line < 3; ++line) {  // each comes nearer and thins out
            float phase = fract(time * 0.05 + float(line) / 3.0);
            float away = abs(toShore - (1.0 - phase) * shallow * 0.7 - swell - 1.0);
            foam += smoothstep(0.55 * (0.4 + phase), 0.0, away) * phase;
        }
        foam += smoothstep(1.2, 0.2, toShore - 0.5 * swell - 0.6);
    }
    vec3 light = body * LightOn(point, vec3(0.0, 1.0, 0.0), ray);
    float fresnel = 1.0 - facing;
    light = mix(light, Sky(mirrored), 0.12 + 0.62 * fresnel * fresnel * fresnel * fresnel);
    light += sunGlow.rgb * pow(max(dot(mirrored, toSun.xyz), 0.0), 220.0) * 4.0;
    light = mix(light, vec3(0.95) * (sunLight.rgb * 0.7 + skyFill.rgb), min(foam, 1.0) * 0.85);
    pixel = vec4(ToPicture(InHaze(light, point.y, ray, far2)), color.a);
}
)glsl"
