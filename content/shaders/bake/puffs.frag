// Paints sixteen puffs of clouds into one texture. Red: light from the right. Green: light from above. Blue: light from behind.
// Alpha: opacity.
#include "noise.glsl"
in vec2 place;
out vec4 colour;

const int STEPS = 36, LIGHT_STEPS = 5;

float density(vec3 p, float seed) {
    float away = length(p);
    if (away > 1.0) return 0.0;
    // ragged, so that overlapping puffs look like one cloud and not like balls
    float heaps = layers(p * 1.55 + seed, 6), wisps = layers(p * 5.5 + seed * 1.7, 4);
    return clamp((0.62 - away * 0.95 + (heaps - 0.5) * 2.9 + (wisps - 0.5) * 1.35) * 1.7, 0.0, 1.0) * smoothstep(1.0, 0.62, away);
}

float lit(vec3 p, vec3 way, float seed) {
    float sum = 0.0;
    for (int i = 1; i <= LIGHT_STEPS; i++)
        sum += density(p + way * float(i) * 0.13, seed);
    return exp(-sum * 0.50) * 0.75 + exp(-sum * 0.12) * 0.25;
}

void main() {
    vec2 cell = floor(place * 4.0), q = (fract(place * 4.0) * 2.0 - 1.0) * 1.02;
    float seed = (cell.x + cell.y * 4.0) * 13.7 + 5.0, through = 1.0;
    vec3 sum = vec3(0.0);
    for (int i = 0; i < STEPS && through > 0.01; i++) {
        vec3 p = vec3(q, 1.0 - (float(i) + 0.5) / float(STEPS) * 2.0);
        float d = density(p, seed);
        if (d < 0.01) continue;
        float share = through * (1.0 - exp(-d * 0.26));
        sum += share * vec3(lit(p, vec3(1.0, 0.0, 0.0), seed), lit(p, vec3(0.0, 1.0, 0.0), seed), lit(p, vec3(0.0, 0.0, -1.0), seed));
        through -= share;
    }
    float cover = 1.0 - through;
    colour = vec4(cover > 0.01 ? sum / cover : vec3(0.7), cover);
}
