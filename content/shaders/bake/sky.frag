// Paints the whole sky of a mood into a texture: haze, glow of the sun, stars, and clouds with their light. A frame then only reads it.
#define PAINTS
#include "air.glsl"
#include "noise.glsl"
in vec2 place;
out vec4 colour;
uniform float cloudCover, cloudBase, cloudTop, cirrus, seed;
uniform vec3 cloudShade;

const int STEPS = 120, LIGHT_STEPS = 5;
const float EYE_HEIGHT = 400.0, EARTH = 900000.0; // radius of the earth in metres; it brings distant clouds down to the horizon
const float FARTHEST = 70000.0, THICKEST = 14000.0;

float cloud(vec3 p, int detail) {
    float height = (p.y - cloudBase) / (cloudTop - cloudBase);
    if (height < 0.0 || height > 1.0) return 0.0;
    float cover = noise(vec3(p.xz / 4300.0, seed)) * 0.6 + noise(vec3(p.xz / 1500.0, seed + 9.0)) * 0.4;
    // fewer clouds directly above the battle
    cover += cloudCover - 1.0 - 0.35 * smoothstep(8500.0, 4000.0, length(p.xz));
    if (cover < -0.12) return 0.0;
    float density = cover * 1.9 - height * height * 0.75 - height * 0.12;
    density += (layers(p / 780.0 + seed, detail) - 0.52) * 0.95;
    return clamp(density * smoothstep(0.0, 0.10, height) * 3.2, 0.0, 1.0);
}

float shadowOn(vec3 p) {
    float sum = 0.0;
    for (int i = 0; i < LIGHT_STEPS; i++)
        sum += cloud(p + sunWay * (60.0 + float(i * i) * 55.0), 3) * (40.0 + float(i) * 70.0);
    return sum;
}

vec3 withClouds(vec3 behind, vec3 look, vec3 far, float sunward) {
    float fall = look.y * EARTH, base = cloudBase - EYE_HEIGHT, top = cloudTop - EYE_HEIGHT;
    float start = -fall + sqrt(fall * fall + 2.0 * EARTH * base);
    float end = min(-fall + sqrt(fall * fall + 2.0 * EARTH * top), start + THICKEST);
    if (start >= FARTHEST) return behind;

    float stride = (end - start) / float(STEPS), t = start + stride * random(ivec3(gl_FragCoord.xy, 3));
    float through = 1.0, distances = 0.0, weights = 0.0;
    float forward = 0.55 + 0.75 * pow(sunward, 3.0) + 2.2 * pow(sunward, 24.0);
    vec3 sum = vec3(0.0);
    for (int i = 0; i < STEPS && through >= 0.02; i++, t += stride) {
        vec3 p = vec3(0.0, EYE_HEIGHT, 0.0) + look * t;
        p.y += t * t / (2.0 * EARTH);
        float density = cloud(p, 5);
        if (density <= 0.01) continue;
        float shadow = shadowOn(p), height = (p.y - cloudBase) / (cloudTop - cloudBase);
        float lit = exp(-shadow * 0.0085) * 0.9 + exp(-shadow * 0.0018) * 0.22, soft = 1.0 - exp(-density * 3.5 - 0.35);
        vec3 light = sunLight * lit * forward * soft * 1.15 + mix(cloudShade * 0.62, cloudShade * 1.15, height);
        float share = through * (1.0 - exp(-density * stride * 0.011));
        sum += share * light;
        distances += share * t;
        weights += share;
        through -= share;
    }
    if (weights <= 0.001) return behind;
    float distance = distances / weights;
    vec3 seen = mix(far * 0.5 + behind * 0.5, sum / weights, exp(-distance * hazeDensity * 0.42));
    return mix(behind, seen, (1.0 - through) * smoothstep(FARTHEST, 30000.0, distance));
}

vec3 withCirrus(vec3 behind, vec3 look, float sunward) {
    vec2 w = look.xz / (look.y + 0.12) * 2.2;
    w = vec2(w.x * 0.8 + w.y * 0.6, w.y * 0.8 - w.x * 0.6);
    // bent, because parallel streaks would look like rays from behind the horizon
    w.y += (layers(vec3(w * 0.2, 11.0), 2) - 0.5) * 5.0;
    float streaks = layers(vec3(w.x * 0.55, w.y * 1.9 + layers(vec3(w * 0.7, 3.0), 3) * 1.6, 7.0), 5);
    streaks = smoothstep(0.46, 0.80, streaks) * cirrus * smoothstep(0.03, 0.2, look.y);
    return mix(behind, sunLight * 0.34 + horizon * 0.55 + sunLight * pow(sunward, 8.0) * 0.3, streaks * 0.6);
}

// Adds ragged low clouds and distant showers below an overcast sky.
vec3 withShowers(vec3 behind, vec3 look, float wet) {
    vec2 w = look.xz / (look.y + 0.12) * 2.6;
    float grain = layers(vec3(w + 0.5 * layers(vec3(w * 1.7, 21.0), 3), seed), 7);
    // only above the horizon, because distant land has the colour of the haze
    vec3 light = behind * mix(1.0, 0.55 + 0.9 * grain, smoothstep(0.04, 0.15, look.y));
    light = mix(light, cloudShade * 0.62, 0.7 * smoothstep(0.52, 0.70, grain) * smoothstep(0.05, 0.16, look.y));
    // slanted by the wind
    vec2 way = normalize(look.xz) + vec2(0.9, -0.6) * look.y;
    float shower = smoothstep(0.47, 0.68, layers(vec3(way * 3.1, 5.0), 2)) * (0.6 + 0.8 * (layers(vec3(way * 19.0, 8.0), 3) - 0.2));
    light *= 1.0 - 0.42 * shower * smoothstep(0.26, 0.12, look.y) * smoothstep(0.02, 0.08, look.y);
    return mix(behind, light, wet);
}

void main() {
    vec2 q = (place - 0.5) / SKY_SCALE;
    float r = dot(q, q);
    vec3 look = vec3(2.0 * q.x, 1.0 - r, 2.0 * q.y) / (1.0 + r);
    float height = max(look.y, 0.0), sunward = max(dot(look, sunWay), 0.0);
    vec3 far = hazeTowards(look);
    vec3 light = mix(mix(horizon, zenith, 1.0 - exp(-height * 3.6)), far, exp(-height * 9.0));
    light += sunLight * (pow(sunward, 6.0) * 0.035 + pow(sunward, 48.0) * 0.09 + pow(sunward, 400.0) * 0.25) * (1.0 - 0.3 * height);
    // stars, if the sky is dark enough
    float star = random(ivec3(gl_FragCoord.xy, 5));
    light += vec3(0.8, 0.9, 1.0) * smoothstep(0.9988, 1.0, star) * 0.7 * smoothstep(0.06, 0.02, zenith.b * 0.5 + zenith.g) * smoothstep(0.0, 0.35, look.y);
    if (look.y > 0.03 && cirrus > 0.0) light = withCirrus(light, look, sunward);
    if (look.y > -0.01) light = withClouds(light, look, far, sunward);
    if (cloudCover > 0.7) light = withShowers(light, look, smoothstep(0.7, 0.82, cloudCover));
    // haze hides the farthest clouds, so that there is no line at the horizon
    light = mix(far, light, smoothstep(-0.005, 0.045, look.y));
    // noise hides the steps of eight-bit colours
    colour = vec4(sqrt(clamp(light / 4.0, 0.0, 1.0)) + (random(ivec3(gl_FragCoord.xy, 1)) - 0.5) / 255.0, 1.0);
}
