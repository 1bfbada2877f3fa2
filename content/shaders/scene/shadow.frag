#include "air.glsl"
in vec2 place;
in float far;
out vec4 colour;
uniform sampler2D shadowMap;
uniform float soft, strength;

float covered(vec2 at) { return step(textureLod(shadowMap, clamp(at, 0.002, 0.998), 0.0).r, 0.9999); }

void main() {
    float sum = covered(place);
    vec2 s = vec2(soft, -soft) * 0.7;
    sum += covered(place + s.xx) + covered(place + s.yy) + covered(place + s.xy) + covered(place + s.yx);
    colour = vec4(0.0, 0.0, 0.0, sum * 0.2 * strength * (1.0 - hiddenAt(far).x));
}
