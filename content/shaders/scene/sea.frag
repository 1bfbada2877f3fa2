#include "air.glsl"
in vec3 look;
out vec4 colour;
uniform sampler2D waves, sky, land, detail;
uniform vec3 landArea, deepSea, shallowSea;
uniform vec2 size; // 1 / size of the whole sea in metres
uniform vec3 glitterWay; // direction of the light that causes glitter
uniform float wind, seaHeight;

const float SEA_FLOOR = 46.0; // greatest depth in metres that the alpha of the land texture can store
const vec3 WATER_SWALLOWS = vec3(0.42, 0.085, 0.065); // absorption for each metre of water, which is highest for red

#ifdef MIRROR
uniform sampler2D mirror; // land, ships and planes upside down; transparent in place of the sky
uniform vec2 pixel, upright;

// Reflection of objects in the waves, which stretch it into vertical streaks. The streaks only go downwards, because the picture is empty
// above the edge of the water.
vec4 mirroredThings(vec2 slope, vec2 ahead, float far) {
    float along = abs(dot(slope, ahead)), across = dot(slope, vec2(ahead.y, -ahead.x));
    vec2 place = gl_FragCoord.xy * pixel + vec2(across * 0.03, 0.0);
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 5; i++)
        sum += textureLod(mirror, clamp(place - upright * (along * 0.06 + (0.006 + 0.010 * far) * float(i)), 0.001, 0.999), 0.0);
    sum *= 0.2;
    return vec4(-log(1.0 - min(sum.rgb * sum.rgb, 0.995)) / exposure, sum.a);
}
#endif

// The wave texture at three sizes, each turned and with its own movement: ripples, waves, swell.
vec4 ripples(vec2 p) { return texture(waves, p / 43.0 + time * vec2(0.035, 0.021)); }
vec4 middles(vec2 p) { return texture(waves, vec2(p.x * 0.8 + p.y * 0.6, p.y * 0.8 - p.x * 0.6) / 197.0 - time * vec2(0.011, 0.017)); }
vec4 swells(vec2 p) { return texture(waves, vec2(p.x * 0.6 - p.y * 0.8, p.y * 0.6 + p.x * 0.8) * size * 72.5 + time * 0.002); }

void main() {
    float distance = length(look);
    vec2 hidden = hiddenAt(distance);
    vec3 v = look / distance;
    vec2 p = look.xz + eye.xz;
    // distant waves are smaller than a pixel, so their slopes are replaced by a wider spread of the reflections
    float far = 1.0 - exp(-distance / 1400.0), spread = mix(0.0050, 0.0145, far) * wind;
    // each size is distorted by the next larger one, so that the repetition is not visible; near the camera less, because the distortion has
    // visible steps
    vec4 region = regionAt(waves, p);
    vec4 swell = swells(p + (region.xy - 0.5) * 1100.0);
    vec4 middle = middles(p + (swell.xy - 0.5) * min(distance * 0.15 + 10.0, 180.0));
#ifdef FAR
    vec4 ripple = vec4(0.5);
#else
    vec4 ripple = mix(ripples(p + (swell.xy - 0.5) * min(distance * 0.09, 80.0) + (middle.xy - 0.5) * min(distance * 0.05, 16.0)), vec4(0.5), smoothstep(2000.0, 3600.0, distance));
#endif
#ifndef FAR
    // smallest waves and holes in the foam; a whole mipmap level costs half as much as one between two
    vec4 torn = textureLod(detail, (p + (ripple.xy - 0.5) * 2.5) / 15.0, floor(log2(distance * 0.1 + 1.0)));
#endif
    vec2 slope = ((ripple.xy - 0.5) * 0.60 + (middle.xy - 0.5) * (0.50 - 0.32 * far * far) + (swell.xy - 0.5) * 0.28) * wind;

    vec3 n = normalize(vec3(-slope.x, 1.0, -slope.y));
    float facing = max(dot(n, -v), 0.0);
    float mirror = 0.02 + 0.98 * fifthPower(1.0 - mix(facing, -v.y, 0.45)) / (1.0 + 40.0 * spread);
    vec3 back = reflect(v, n);
    back = normalize(vec3(back.x, abs(back.y) + 0.10 * far + 0.02, back.z));
#ifdef FAR
    float blur = 6.0;
#else
    // waves reflect a wide part of the sky; a sharp reflection would look like blue and grey pieces
    float blur = 8.0 - 2.0 * far;
#endif
    vec3 mirrored = skyLight(textureLod(sky, skyPlace(back), blur).rgb);

#ifdef MIRROR
    vec4 things = mirroredThings(slope, normalize(v.xz), far);
    mirrored = mirrored * (1.0 - things.a) + things.rgb;
    // reflections of objects are a little stronger than in reality, so that players notice them
    mirror = mix(mirror, min(mirror * 1.5 + 0.05, 1.0), things.a);
#endif

#ifdef GLITTER
    // glitter below the sun: share of the waves that reflect it to the camera
    vec3 between = normalize(glitterWay - v);
    vec2 miss = between.xz / between.y + slope * 0.85;
#ifndef FAR
    // near the camera, the glitter consists of single sparks
    float sparks = max(1.0 - distance / 800.0, 0.0);
    miss += (torn.rg - 0.5) * (0.80 * sparks * sparks);
#endif
    float glitter = exp(-dot(miss, miss) / (2.0 * spread)) / (spread * 6.283);
    glitter *= 0.02 + 0.98 * fifthPower(1.0 - max(dot(between, -v), 0.0));

#ifdef MIRROR
    glitter *= 1.0 - things.a;
#endif
#endif

#ifdef FLASH_NEAR
    // glitter of an explosion, like that of the sun
    vec3 toFlash = flash.xyz - eye - look;
    float flashSquare = dot(toFlash, toFlash);
    vec3 halfway = normalize(toFlash * inversesqrt(flashSquare) - v);
    vec2 flashMiss = halfway.xz / halfway.y + slope * 0.85;
    float blast = exp(-dot(flashMiss, flashMiss) / (2.5 * spread)) * 2.2 * flashLight / (1.0 + flashSquare * flash.w * 0.06) * (0.5 + ripple.z)
        + 0.10 * flashLight / (1.0 + flashSquare * flash.w * 0.5);
#endif

    float cloudShade = underClouds(region);
    // waves distort the ground below the water, which also hides its coarse texture
    vec2 place = (p + (middle.xy - 0.5) * 26.0 + (ripple.xy - 0.5) * 9.0 - landArea.xy) / landArea.z;
    // there is no land outside the texture
    vec4 ground = textureLod(land, place, 0.0) * step(max(abs(place.x - 0.5), abs(place.y - 0.5)), 0.5);
    float depth = (1.0 - ground.a) * (1.0 - ground.a) * SEA_FLOOR;
    // if the sea has risen, it also covers land that is dry in the texture
    depth = max(depth + seaHeight + (middle.z - 0.5) * min(depth, 1.5), 0.0);
    vec3 body = deepSea * (0.75 + 0.5 * swell.z);
    body += shallowSea * (0.10 * smoothstep(0.45, 0.95, middle.z) + 0.07 * smoothstep(0.5, 0.95, ripple.z)) * (1.0 - far * 0.6);
    body = mix(body, shallowSea, exp(-depth * WATER_SWALLOWS) * step(0.02, ground.a)) * cloudShade;
    // the water becomes transparent over the sand, so that it has no edge
    float clear = max(1.0 - depth * 0.6 - hidden.y, 0.0);
    body = mix(body, ground.rgb * ground.rgb * vec3(1.15, 1.35, 1.35), clear * clear);

    vec3 light = mix(body, mirrored, mirror);
#ifdef GLITTER
    // limited, so that the waves are visible even below the sun
    glitter /= 5.5 * max(facing, 0.2);
    light += sunLight * vec3(1.0, 0.90, 0.74) * (glitter / (1.0 + glitter)) * cloudShade
        * mix(0.12 + 2.1 * smoothstep(0.45, 0.85, ripple.z), 0.4 + 1.2 * smoothstep(0.3, 0.7, middle.z), far);
#endif

#ifdef FLASH_NEAR
    light += FLASH * blast;
#endif

    // Surf moves towards the coast. Each wave is steep in front and leaves foam behind it.
#ifdef SURF
    float roll = fract(depth * 0.42 + time * 0.13 + swell.z * 1.7 + ripple.z * 0.30);
    float surf = (min(roll * 8.0, 1.0) * (1.0 - roll) * (1.0 - roll) * (1.0 - roll)) * smoothstep(3.4, 0.9, depth) * 1.25
        + smoothstep(0.45, 0.0, depth) * 0.36;
    // the texture has no coast for a sea that has risen over dry land: all of it would be surf
    surf *= step(seaHeight, 0.0);
#else
    const float surf = 0.0;
#endif
#ifdef FAR
    float caps = 0.0, lace = 0.5, net = 0.7;
#else
    float caps = smoothstep(0.74, 0.92, ripple.z) * smoothstep(0.62, 0.80, middle.z + wind * 0.10 - 0.10) * (1.0 - far) * (1.0 - far)
        * smoothstep(0.42, 0.72, swell.z);
    // foam has holes, which grow with its age
    float lace = torn.b * 0.6 + torn.a * 0.4 + (ripple.z - 0.5) * 0.35;
    // bubbles form threads with pale water between them
    float net = mix(0.22 + 0.90 * max(1.0 - abs(torn.b + torn.r * 0.5 - 0.75) * 5.0, 0.0), 0.6, min(distance / 900.0, 1.0));
#endif
    float foam = clamp(smoothstep(0.74 - surf * 0.62, 1.10 - surf * 0.45, lace) * min(surf * 4.0, 1.0) + caps * smoothstep(0.30, 0.75, lace), 0.0, 1.0) * min(net + surf * 0.4, 1.0);
    // distant foam is thinner than a pixel, and would look like a row of dots
    light = mix(light, sunLight * min(0.11 + 0.85 * sunWay.y, 0.5) + horizon * 0.62, foam * (0.85 - 0.55 * far));

    colour = vec4(develop(mix(light, hazeTowards(v), hidden.x)), 1.0);
}
