#include "air.glsl"
in vec3 position, normal;
in vec2 skinPlace;
in float flashed;
in vec4 paint, surface; // surface: metal, rough, glow, painted
out vec4 colour;
uniform sampler2D sky, skin;
uniform vec3 tint, ownLight, seaShine;
uniform float glow, polish;

#ifdef MIRRORS
in vec3 onScreen;
uniform sampler2D reflection;
#endif

#ifdef SHADOWS
in vec3 shadowPlace;
uniform sampler2D shadowMap;
const float SHADOW_SIZE = 768.0, SHADOW_SLACK = 0.0020;

float litAt(vec2 at) { return step(shadowPlace.z - SHADOW_SLACK, textureLod(shadowMap, at, 0.0).r); }

vec3 litRow(vec2 at, vec2 s) { return vec3(litAt(at - s), litAt(at), litAt(at + s)); }

// Share of the sunlight that reaches this point: average of 3×3 texels of the shadow map, weighted by their distance. Single texels would be
// visible as steps.
float sunReaches() {
    vec2 at = shadowPlace.xy * SHADOW_SIZE, off = fract(at) - 0.5, s = vec2(1.0 / SHADOW_SIZE, 0.0);
    vec2 before = 0.5 * (0.5 - off) * (0.5 - off), after = 0.5 * (0.5 + off) * (0.5 + off);
    vec3 wide = vec3(before.x, 1.0 - before.x - after.x, after.x), high = vec3(before.y, 1.0 - before.y - after.y, after.y);
    at = (at - off) / SHADOW_SIZE;
    return dot(high, vec3(dot(wide, litRow(at - s.yx, s)), dot(wide, litRow(at, s)), dot(wide, litRow(at + s.yx, s))));
}
#endif

void main() {
    vec3 look = position - eye;
    float distance = length(look);
    look /= distance;
    vec3 n = normalize(normal);
    if (dot(n, look) > 0.0) n = -n;

    vec4 painted = mix(vec4(1.0), texture(skin, skinPlace), surface.w);
    vec3 ground = paint.rgb * painted.rgb;
    ground *= ground * tint;
    float rough = clamp(surface.y + (1.0 - painted.a) * 0.35 - polish, 0.05, 1.0), metal = surface.x, open = paint.a;

    float sunny = max(dot(n, sunWay), 0.0);
#ifdef SHADOWS
    if (sunny > 0.0) sunny *= sunReaches();
#endif

    // the sun's highlight
    vec3 middle = normalize(sunWay - look);
    float facing = max(dot(n, -look), 0.02), mirror = max(dot(n, middle), 0.0), grazing = max(dot(-look, middle), 0.0);
    vec3 shine = mix(vec3(0.045), ground, metal);
    float r4 = rough * rough * rough * rough, q = mirror * mirror * (r4 - 1.0) + 1.0, k = rough * rough * 0.5;
    float spot = r4 / (q * q * 3.14159) / ((sunny * (1.0 - k) + k) * (facing * (1.0 - k) + k) * 4.0);
    vec3 highlight = (shine + (1.0 - shine) * fifthPower(1.0 - grazing)) * min(spot, 24.0) * sunny * sunLight * 1.1;

    // light and reflections of sky and sea
    vec3 around = mix(seaShine * 1.3 + haze * 0.16, mix(horizon, zenith, 0.15 + 0.4 * max(n.y, 0.0)) * 1.05, smoothstep(0.0, 1.0, n.y * 0.5 + 0.5));
    // light from clouds and sunny ground is white, so that walls in the shade are not blue
    around = mix(around, vec3(dot(around, vec3(0.3, 0.59, 0.11))), 0.45);
    vec3 back = reflect(look, n);
    vec3 mirrored = skyLight(textureLod(sky, skyPlace(vec3(back.x, abs(back.y), back.z)), rough * 8.5).rgb);
    mirrored = mix(seaShine * 1.4 + haze * 0.12, mirrored, smoothstep(-0.12, 0.06, back.y));
#ifdef MIRRORS
    vec3 seen = textureLod(reflection, onScreen.xy / onScreen.z * 0.5 + 0.5, 0.0).rgb;
    mirrored = -log(1.0 - min(seen * seen, 0.995)) / exposure;
#endif
    vec3 edge = shine + (max(vec3(1.0 - rough), shine) - shine) * fifthPower(1.0 - facing);

    vec3 light = ground * (1.0 - metal) * (sunLight * sunny * 1.32 + around * open * 0.78);
    light += highlight + mirrored * edge * open * mix(0.6, 1.0, open);
    light += (ground + shine * 0.5) * FLASH * (flashed * (0.4 + 0.6 * open));
    light += paint.rgb * surface.z * glow + (ground + 0.05) * ownLight * open;
    colour = vec4(develop(mix(light, hazeTowards(look), hiddenAt(distance).x)), 1.0);
}
