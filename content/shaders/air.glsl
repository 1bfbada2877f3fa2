// Light and haze of the scene's mood, for all shaders.
uniform vec3 eye, sunWay, sunLight, zenith, horizon, haze;
uniform float exposure, time;

// Brightest explosion at the moment: its position, and 1 / (reach squared).
uniform vec4 flash;
uniform float flashLight;
const vec3 FLASH = vec3(1.0, 0.55, 0.22);

float flashAt(vec3 place, vec3 normal) {
    vec3 way = flash.xyz - place;
    float square = dot(way, way);
    return flashLight * (0.25 + 0.75 * max(dot(way, normal) * inversesqrt(square + 0.01), 0.0)) / (1.0 + square * flash.w);
}

// How much the haze has the colour of the sun: most in the direction of the sun.
float sunwards(vec3 look) {
    float sunward = max(dot(look, sunWay), 0.0);
    sunward *= sunward;
    return sunward * sunward;
}

#ifdef PAINTS
// computed exactly, because these shaders paint a texture only once; the others read a table
uniform vec3 sunHaze;
uniform float hazeDensity;
vec3 hazeTowards(vec3 look) { return mix(haze, sunHaze, sunwards(look) * 0.9); }
#else
// Table of the haze. First row: its colour, from the side away from the sun to the side of the sun. Second row, by distance: how much
// the haze hides, and how much the water hides of its ground.
uniform sampler2D blend;
uniform float brightestHaze;
uniform vec2 fog; // converts metres to a position in the second row

vec3 hazeTowards(vec3 look) {
    vec3 root = textureLod(blend, vec2(sunwards(look) * 0.9990234375 + 0.00048828125, 0.25), 0.0).rgb;
    return root * root * brightestHaze;
}

vec2 hiddenAt(float distance) { return textureLod(blend, vec2(distance * fog.x + fog.y, 0.75), 0.0).gb; }
#endif

// Shadows of clouds on sea and land, from the wave texture at a very large scale.
vec4 regionAt(sampler2D waves, vec2 place) { return textureLod(waves, place / 9300.0 + 0.3, 3.0); }
float underClouds(vec4 region) { return 0.70 + 0.30 * smoothstep(0.36, 0.60, region.z); }

// For reflections, which are stronger at flat angles. pow() would be slower.
float fifthPower(float x) {
    float square = x * x;
    return square * square * x;
}

// Converts light to the colour of a pixel. The result is at most 1, so eight bits are enough for the scene.
vec3 develop(vec3 light) {
    return sqrt(1.0 - exp(-light * exposure));
}

// Position of a direction in the sky texture, a square whose middle is straight up. The horizon is just inside its edge, where the
// texture is sharpest.
const float SKY_SCALE = 0.462963;

vec2 skyPlace(vec3 look) {
    return look.xz / (1.0 + max(look.y, -0.1)) * SKY_SCALE + 0.5;
}

// Converts a colour of the sky texture to light of up to 4. The texture has finer steps for dark colours.
vec3 skyLight(vec3 stored) {
    return stored * stored * 4.0;
}
