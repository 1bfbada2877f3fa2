#include "air.glsl"
layout(location = 0) in vec3 foot;
layout(location = 1) in vec4 shape; // position across and upwards, half the size, and index of the picture, whose fraction varies the colour
uniform mat4 toScreen;
uniform vec3 eyeRight, landArea, tint, leaf;
uniform vec2 reach;
uniform float leafy;
uniform sampler2D land, waves;
const float WHOLE = 90.0, CUT = 170.0; // metres up to which trees of a wood have trunks, and from which on only crowns
const float SOFT = 75.0, HARD = 120.0; // metres between which round crowns and dark ground below the trees fade out
out vec2 place;
out vec3 bright, dark, sunSeen;
out float near;

void main() {
    vec3 way = foot - eye;
    float distance = length(way);
    // trees appear at different distances, and grow quickly
    float border = reach.y * (0.70 + 0.30 * fract(shape.w * 7.0));
    // trees directly in front of the camera shrink, because they would hide everything
    float size = shape.z * smoothstep(10.0, 24.0, distance) * smoothstep(border, border * 0.94, distance) * (reach.x > 0.0 ? smoothstep(reach.x * 0.8, reach.x, distance) : 1.0);
    vec3 right = normalize(vec3(-way.z, 0.0, way.x)), back = -way / distance;
    if (dot(right, eyeRight) < 0.0) right = -right;
    // seen from above, the flat picture leans towards the camera, because it would be invisible from its edge
    vec3 facing = vec3(0.0, 1.0, 0.0) - back * back.y;
    vec3 up = normalize(mix(vec3(0.0, 1.0, 0.0), facing * inversesqrt(max(dot(facing, facing), 0.0001)), clamp(back.y * 1.3, 0.0, 0.85)));
    near = smoothstep(HARD, SOFT, distance);
#ifdef FOOT
    if (near <= 0.0) size = 0.0;
    vec2 corner = vec2(shape.x, shape.y < 0.7 ? -1.0 : 1.0);
    place = corner;
    vec3 below = foot + vec3(corner.x, 0.06, corner.y) * size - vec3(sunWay.x, 0.0, sunWay.z) * (size * 0.4);
    gl_Position = size > 0.01 ? toScreen * vec4(mix(below, eye, 0.04), 1.0) : vec4(2.0, 2.0, 2.0, 1.0);
    return;
#endif
#ifdef GROUND
    float flat_ = length(sunWay.xz), stretch = min(flat_ / sunWay.y, 4.0);
    vec3 away = vec3(-sunWay.x, 0.0, -sunWay.z) / flat_;
    vec3 lying = foot + vec3(away.z, 0.0, -away.x) * shape.x * size + away * shape.y * size * stretch + vec3(0.0, 0.35, 0.0);
    place = (vec2(mod(floor(shape.w), 4.0), floor(floor(shape.w) / 4.0)) + vec2(shape.x * 0.498 + 0.5, shape.y * 0.498 + 0.001)) / 4.0;
    gl_Position = size > 0.01 ? toScreen * vec4(mix(lying, eye, 0.03), 1.0) : vec4(2.0, 2.0, 2.0, 1.0);
    return;
#endif
    // distant trees of a dense wood begin at their crowns, because their trunks are hidden
    float height = shape.y < 1.0 ? shape.y * smoothstep(WHOLE, CUT, distance) : shape.y;
    vec3 world = foot + right * shape.x * size + up * height * size;
    float card = floor(shape.w);
    place = (vec2(mod(card, 4.0), floor(card / 4.0)) + vec2(shape.x * 0.498 + 0.5, height * 0.498 + 0.001)) / 4.0;

    // brightness and most of the colour come from the painted ground
    vec3 own = textureLod(land, (foot.xz - landArea.xy) / landArea.z, 1.0).rgb;
    own *= own * 2.0 * tint * mix(0.7, 1.35, fract(shape.w)) * underClouds(regionAt(waves, foot.xz));
    float light = dot(own, vec3(0.3, 0.59, 0.11)), pale = smoothstep(0.05, 0.45, own.r / max(own.g, 0.001) - 0.62);
    own = mix(own, leaf * light * 0.36, pale * leafy);
    // each tree has its own green, between yellow and blue
    float kin = fract(shape.w * 23.0) - 0.5;
    own *= vec3(1.0 + 0.42 * kin, 1.0 + 0.10 * kin, 1.0 - 0.5 * kin);
    // the sky adds some light when the sun is low, and by moonlight
    own += leaf * (0.013 * smoothstep(0.3, 0.1, sunWay.y) + 0.009 * max(1.0 - sunLight.g, 0.0));
    sunSeen = vec3(dot(sunWay, right), dot(sunWay, up), dot(sunWay, back));
    // both colours are converted for the screen here; the pixels only mix them
    float hidden = hiddenAt(distance).x;
    vec3 far = hazeTowards(-back);
    bright = develop(mix(own * 3.9, far, hidden));
    dark = develop(mix(own * 0.16, far, hidden));
    gl_Position = size > 0.01 ? toScreen * vec4(world, 1.0) : vec4(2.0, 2.0, 2.0, 1.0);
}
