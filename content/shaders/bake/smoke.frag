// Sixteen balls of smoke: lit from the right, lit from above, heat of the core, cover.
#include "noise.glsl"
in vec2 place;
out vec4 colour;

const float SIDE = 4.0;
const int STEPS = 40;

float smoke(vec3 p, float seed) {
    float billows = layers(p * 2.3 + seed * 17.0, 5), creases = abs(layers(p * 4.5 + seed * 31.0, 3) - 0.5) * 2.0;
    float density = (0.80 - length(p) + (billows - 0.5) * 1.15 - creases * 0.22) * 3.5;
    return clamp(density, 0.0, 1.0) * smoothstep(1.0, 0.86, length(p.xy));
}

void main() {
    vec2 cell = floor(place * SIDE), q = (fract(place * SIDE) * 2.0 - 1.0) * 1.06;
    float seed = cell.x + cell.y * SIDE + 1.0, through = 1.0, side = 0.0, top = 0.0, heat = 0.0, weights = 0.0;
    for (int i = 0; i < STEPS; i++) {
        vec3 p = vec3(q, -1.0 + float(i) * 2.0 / float(STEPS));
        float density = smoke(p, seed);
        if (density <= 0.01) continue;
        float shadeSide = 0.0, shadeTop = 0.0;
        for (int j = 1; j < 5; j++) {
            float way = float(j * j) * 0.045;
            shadeSide += smoke(p + vec3(way, 0.0, -0.2 * way), seed) * float(j);
            shadeTop += smoke(p + vec3(0.0, way, -0.2 * way), seed) * float(j);
        }
        float share = through * (1.0 - exp(-density * 0.34));
        side += share * exp(-shadeSide * 0.36);
        top += share * exp(-shadeTop * 0.36);
        heat += share * smoothstep(0.45, 0.78, layers(p * 3.1 + seed * 5.0 + 9.0, 4) + (1.0 - length(p)) * 0.25);
        weights += share;
        through -= share;
    }
    weights = max(weights, 0.001);
    colour = vec4(side / weights, top / weights, heat / weights, 1.0 - through);
}
