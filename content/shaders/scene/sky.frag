#include "air.glsl"
in vec3 look;
out vec4 colour;
uniform sampler2D sky;
uniform vec3 tint;

#ifdef HAZY
uniform float white; // 1 in the middle of a cloud
uniform float buried; // 1 if a storm hides the whole sky
uniform float dust; // density of a storm's dust, seen straight up
uniform float gap; // 1 between two waves of the storm
uniform vec2 carried; // cosine and sine of the angle by which it has moved its dust

// Dust of a storm, with the shapes of the sky's clouds. Between two waves, the next one is visible as a dark wall behind the land.
vec3 veils(vec3 v, vec3 painted, vec3 clouds) {
    float light = min(dot(clouds, vec3(0.3, 0.59, 0.11)), 1.2);
    // upper edge of the wall, with two and three hills around the camera; a sine would be slower
    float crest = 0.11 + painted.x * (0.11 * painted.z + 0.035 * (4.0 * painted.x * painted.x - 3.0)) + 0.05 * light;
    float wall = gap * smoothstep(crest, crest - 0.06, v.y) * smoothstep(-0.12, 0.05, v.y);
    return hazeTowards(v) * mix(1.0, mix(0.66 + 0.4 * light, 0.56, wall), buried * max(wall, smoothstep(0.0, 0.25, v.y)));
}
#endif

void main() {
    vec3 v = normalize(look);
#ifdef HAZY
    vec3 painted = vec3(v.x * carried.x - v.z * carried.y, v.y, v.x * carried.y + v.z * carried.x);
#else
    vec3 painted = v;
#endif
    // the sky texture also covers the haze just below the horizon
    vec3 clouds = skyLight(textureLod(sky, skyPlace(painted), 0.0).rgb), light = clouds * tint;
    // disc and glare of the sun
    float sunward = max(dot(v, sunWay), 0.0);
    // the glare is pow(sunward, 2600.0), which needs no logarithm so near to 1
    light += sunLight * (smoothstep(0.99988, 0.99995, sunward) * 6.0 + exp2((sunward - 1.0) * 3751.0) * 1.3);
#ifdef HAZY
    // as dense as over the distant sea, because otherwise the horizon would be visible through the cloud
    float hidden = v.y < 0.0 ? 1.0 : 1.0 - (1.0 - 0.97 * buried) * exp(-60.0 * white * white - dust / max(v.y, 0.01));
    light = mix(light, veils(v, painted, clouds), hidden);
#endif
    colour = vec4(develop(light), 1.0);
}
