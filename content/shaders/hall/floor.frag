// Floor and turntable of the hangar: polished stone that reflects the hall, with a ring and marks of light.
#include "lamps.glsl"
in vec3 position;
out vec4 colour;
uniform sampler2D mirrored, shadow; // the hall upside down; the shadow on the floor, seen from above
uniform vec2 pixel;
uniform float shadowReach; // half the width of the shadow's texture in metres; 0 without a shadow

const float TABLE = 7.6;
const vec3 ACCENT = vec3(0.306, 0.757, 1.0);

float scratch(vec2 p) { return fract(sin(dot(p, vec2(12.9, 78.2))) * 437.5); }

float stains(vec2 p) {
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(scratch(i), scratch(i + vec2(1, 0)), f.x), mix(scratch(i + vec2(0, 1)), scratch(i + vec2(1, 1)), f.x), f.y);
}

void main() {
    vec3 p = inHall(position), look = inHall(eye) - p;
    float distance = length(look);
    look /= distance;
    float radius = length(p.xz), table = step(radius, TABLE), stain = stains(p.xz * 1.7) * 0.6 + stains(p.xz * 7.0) * 0.4;
    vec3 stone = (table > 0.5 ? vec3(0.050, 0.060, 0.071) : vec3(0.040, 0.047, 0.055)) * (0.86 + 0.28 * stain);
    float shade = shadowReach > 0.0 ? texture(shadow, clamp(p.xz / shadowReach, -1.0, 1.0) * 0.5 + 0.5).r : 0.0;
    vec2 fromPool = p.xz - vec2(-0.6, 0.8);
    float pool = exp(-dot(fromPool, fromPool) * 0.022);
    vec3 c = stone * (vec3(0.05, 0.07, 0.09) + vec3(1.0, 0.90, 0.76) * pool * 1.7 * (1.0 - 0.9 * shade) + vec3(0.048, 0.08, 0.112));

    float width = fwidth(radius), ring = smoothstep(0.035 + width, 0.035, abs(radius - 7.1)) * 0.5;
    float tick = step(0.86, fract(atan(p.z, p.x) * 36.0 / 6.28318)) * smoothstep(0.16 + width, 0.16, abs(radius - 6.75));
    c += ACCENT * (ring * 0.30 + tick * 0.22) * table * (0.3 + pool);

    vec2 slab = abs(fract(p.xz / 4.0) - 0.5), fine = fwidth(p.xz / 4.0);
    float joint = max(smoothstep(0.5 - fine.x - 0.004, 0.5, slab.x), smoothstep(0.5 - fine.y - 0.004, 0.5, slab.y)) * (1.0 - table);
    c *= 1.0 - 0.5 * joint * clamp(0.05 / max(fine.x, fine.y), 0.0, 1.0);

    vec2 rough = (vec2(stain, stains(p.xz * 5.0 + 9.0)) - 0.5) * 0.0022;
    vec3 seen = texture(mirrored, gl_FragCoord.xy * pixel + rough).rgb;
    c += seen * seen * (0.05 + 0.95 * pow(1.0 - look.y, 4.0)) * mix(0.95, 1.5, table) * (0.86 + 0.22 * stain);
    colour = vec4(develop(mix(c, vec3(0.010, 0.018, 0.026), 1.0 - exp(-0.030 * max(distance - 9.0, 0.0)))), 1.0);
}
