R"glsl(
// What fills little of the picture is lit at its corners, and only shaded at each pixel.
out vec3 direct;           // light of sun or moon
out vec4 shade;            // light in the shade, height
out float darkest;         // how much of that light goes at the foot of a wall
out vec3 fine, far;        // places in the shadow map, or in that of the lamps
out float lamps;           // how much they count

void main() {
    vec3 point, normal;
    PlacePart(point, normal);
    point = ThickEnough(point, sideLight.z * distance(point, eye.xyz));
    vec3 way = point - eye.xyz, up = normalize(normal);
    float far2 = dot(way, way);
    vec3 ray = way * inversesqrt(far2);

    vec3 color = ToLight(paint.rgb);
    vec4 haze = Haze(point.y, ray, far2);
    float clear = 1.0 - haze.a;
    vec3 fill = color * Fill(up) * clear, rest = color * (extra.x * 4.0 * skyFill.w) * clear + haze.rgb * haze.a;
    direct = color * DirectLight(up, ray) * clear;
    shade = vec4(fill + rest, point.y);
    float ofFill = fill.g / max(shade.g, 0.0001);  // neither lamps nor corners change the haze
    darkest = DarkestCorner(up) * ofFill;
    if (isNight) {
        fine = vec3(InLampMap(point), 0.0);
        lamps = lampMap.w * ofFill;
    } else {
        vec3 coarse = InShadowMap(point, up, ray);
        fine = Fine(coarse);
        far = Far(coarse);
    }
    gl_Position = worldToClip * vec4(point, 1.0);
}
)glsl"
