// Paints four clouds of smoke into one texture. Each column has one cloud at four ages, from the bottom up: round, open, torn, shreds.
// Red: light from the right. Green: light from above. Blue: how long a place burns. Alpha: opacity.
#include "noise.glsl"
in vec2 place;
out vec4 colour;

const float SIDE = 4.0;
const int STEPS = 36;

// Round bulges with sharp creases between them: 1 in the middle of a bulge, 0 in a crease.
float heads(vec3 p) {
    vec3 base = floor(p - 0.5);
    float nearest = 4.0, next = 4.0;
    for (int i = 0; i < 8; i++) {
        vec3 cell = base + vec3(i & 1, (i >> 1) & 1, i >> 2);
        uint r = scramble(uint(int(cell.x) + 64) * 73856093u ^ uint(int(cell.y) + 64) * 19349663u ^ uint(int(cell.z) + 64) * 83492791u);
        vec3 way = cell + 0.5 + (vec3(r & 1023u, (r >> 10) & 1023u, (r >> 20) & 1023u) / 1023.0 - 0.5) * 0.72 - p;
        float d = dot(way, way);
        next = min(next, max(d, nearest));
        nearest = min(nearest, d);
    }
    return clamp((sqrt(next) - sqrt(nearest)) * 1.9, 0.0, 1.0);
}

// returns the density, and the depth in a crease
vec2 smoke(vec3 p, float seed, float age) {
    vec3 q = p + seed * vec3(7.3, 3.1, 5.7);
    // old smoke is more distorted
    q += (vec3(noise(q * 1.7), noise(q * 1.7 + 9.0), noise(q * 1.7 + 18.0)) - 0.5) * (0.30 + 0.55 * age);
    float large = heads(q * 1.55), small = heads(q * 3.9 + 3.0), round = sqrt(large) * 0.75 + sqrt(small) * 0.25;
    float radius = mix(0.50 + 0.36 * round, 0.56 + 0.24 * round, age);
    float fine = layers(q * 4.3, 3);
    float density = (radius - length(p)) * mix(9.0, 2.6, age) + (fine - 0.5) * mix(1.2, 4.2, age) - age * age * 0.75;
    return vec2(clamp(density, 0.0, 1.0) * smoothstep(0.99, 0.80, length(p)), 1.0 - (large * 0.65 + small * 0.35));
}

void main() {
    vec2 cell = floor(place * SIDE), q = (fract(place * SIDE) * 2.0 - 1.0) * 1.04;
    float seed = cell.x + 1.0, age = cell.y / (SIDE - 1.0), through = 1.0, side = 0.0, top = 0.0, heat = 0.0, weights = 0.0;
    float thick = mix(0.62, 0.17, age);
    for (int i = 0; i < STEPS && through > 0.02; i++) {
        vec3 p = vec3(q, -1.0 + float(i) * 2.0 / float(STEPS));
        if (dot(p, p) > 1.0) continue;
        vec2 here = smoke(p, seed, age);
        if (here.x <= 0.01) continue;
        float shadeSide = 0.0, shadeTop = 0.0;
        for (int j = 1; j < 4; j++) {
            float way = float(j * j) * 0.06;
            shadeSide += smoke(p + vec3(way, 0.0, -0.25 * way), seed, age).x * float(j);
            shadeTop += smoke(p + vec3(0.0, way, -0.25 * way), seed, age).x * float(j);
        }
        float share = through * (1.0 - exp(-here.x * thick));
        side += share * exp(-shadeSide * 0.42);
        top += share * exp(-shadeTop * 0.42);
        heat += share * clamp(here.y * 0.85 + (1.0 - length(p)) * 0.55 + (layers(p * 2.1 + seed * 5.0, 3) - 0.5) * 1.0 + (layers(p * 8.0 + seed * 3.0, 2) - 0.5) * 0.75, 0.0, 1.0);
        weights += share;
        through -= share;
    }
    weights = max(weights, 0.001);
    colour = vec4(side / weights, top / weights, heat / weights, 1.0 - through);
}
