#include "air.glsl"
in vec3 look;
in vec2 ground;
in vec4 shape; // position across the wake from -1 to 1, half the width, strength, age
out vec4 colour;
uniform sampler2D detail;

void main() {
    float distance = length(look), age = shape.w, side = abs(shape.x);
    vec4 torn = texture(detail, ground / 19.0), fine = texture(detail, ground.yx / 6.3 + 0.3);
    float lace = torn.b * 0.55 + fine.a * 0.45;
    // foam in the middle, and a crest on each side
    float body = smoothstep(1.0, 0.25, side) * (1.0 - age) + smoothstep(0.18, 0.0, abs(side - 0.82)) * 0.8 * (1.0 - age * 0.7);
    float foam = smoothstep(0.72 - body * 0.42, 1.25 - body * 0.36, lace + 0.14) * shape.z * smoothstep(1.0, 0.5, age) * smoothstep(1.0, 0.88, side);
    vec3 light = sunLight * 0.46 + horizon * 0.62;
    colour = vec4(develop(mix(light, hazeTowards(look / distance), hiddenAt(distance).x)), clamp(foam, 0.0, 0.92));
}
