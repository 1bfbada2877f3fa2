#include "air.glsl"
in vec3 look;
in vec2 ground;
in float hidden;
out vec4 colour;
uniform sampler2D land, waves;
uniform vec3 landArea; // x and z of the corner, length of a side
uniform vec3 tint;

void main() {
    // the texture holds light up to 2, with sun, shadows and sky already in it
    vec3 light = texture(land, (ground - landArea.xy) / landArea.z, -0.7).rgb;
    light *= light * 2.0 * tint;
    // near by, the wave texture serves as grain, and as tree tops where it is green; far away one would see that it repeats
    float clumps = texture(waves, ground / 71.0).z, fine = texture(waves, ground.yx / 13.7).z, near = exp(-dot(look, look) / 1.4e6);
    float leafy = smoothstep(0.08, 0.35, (light.g - light.r) / max(light.g, 0.001));
    float grain = mix(0.62 + 0.38 * (clumps + fine), (0.42 + 0.95 * smoothstep(0.34, 0.64, clumps)) * (0.7 + 0.6 * fine), leafy);
    light *= mix(1.02, grain, near);
    colour = vec4(develop(mix(light, hazeTowards(normalize(look)), hidden)), 1.0);
}
