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
    // near by, the wave texture serves as grain; far away one would see that it repeats
    float grain = texture(waves, ground / 71.0).z + texture(waves, ground / 13.7).z;
    light *= 0.62 + 0.38 * mix(1.05, grain, exp(-dot(look, look) / 1.4e6));
    colour = vec4(develop(mix(light, hazeTowards(normalize(look)), hidden)), 1.0);
}
