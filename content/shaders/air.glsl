// Light and haze of the mood, the same for everything in the scene.
uniform vec3 eye, sunWay, sunLight, zenith, horizon, haze;
uniform float exposure, time;

// The brightest blast just now: place and one over the square of its reach.
uniform vec4 flash;
uniform float flashLight;
const vec3 FLASH = vec3(1.0, 0.55, 0.22);

float flashAt(vec3 place, vec3 normal) {
    vec3 way = flash.xyz - place;
    float square = dot(way, way);
    return flashLight * (0.25 + 0.75 * max(dot(way, normal) * inversesqrt(square + 0.01), 0.0)) / (1.0 + square * flash.w);
}

// Haze takes the colour of the sun where one looks towards it.
float sunwards(vec3 look) {
    float sunward = max(dot(look, sunWay), 0.0);
    sunward *= sunward;
    return sunward * sunward;
}

#ifdef PAINTS
// what is painted once is finer than the picture below
uniform vec3 sunHaze;
uniform float hazeDensity;
vec3 hazeTowards(vec3 look) { return mix(haze, sunHaze, sunwards(look) * 0.9); }
#else
// The first row has the haze from away from the sun to towards it, the second what distance does: how much it hides, and how much
// the water hides of its ground.
uniform sampler2D blend;
uniform float brightestHaze;
uniform vec2 fog; // turns metres into a place in the second row

vec3 hazeTowards(vec3 look) {
    vec3 root = textureLod(blend, vec2(sunwards(look) * 0.9990234375 + 0.00048828125, 0.25), 0.0).rgb;
    return root * root * brightestHaze;
}

vec2 hiddenAt(float distance) { return textureLod(blend, vec2(distance * fog.x + fog.y, 0.75), 0.0).gb; }
#endif

// Sea and land lie under the same clouds: slow hills of the wave texture tell where they keep the sun off.
vec4 regionAt(sampler2D waves, vec2 place) { return textureLod(waves, place / 9300.0 + 0.3, 3.0); }
float underClouds(vec4 region) { return 0.70 + 0.30 * smoothstep(0.36, 0.60, region.z); }

// How mirrors grow stronger at flat angles. pow() would cost a logarithm.
float fifthPower(float x) {
    float square = x * x;
    return square * square * x;
}

// From light to screen. The scene can stay in eight bits, since nothing is brighter than 1 afterwards.
vec3 develop(vec3 light) {
    return sqrt(1.0 - exp(-light * exposure));
}

// The whole sky in one square: no trigonometry, sharpest near the horizon, which lies just inside the edge.
const float SKY_SCALE = 0.462963;

vec2 skyPlace(vec3 look) {
    return look.xz / (1.0 + max(look.y, -0.1)) * SKY_SCALE + 0.5;
}

// The sky texture holds light up to 4, with more steps for the dark.
vec3 skyLight(vec3 stored) {
    return stored * stored * 4.0;
}
