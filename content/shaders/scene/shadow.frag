#include "air.glsl"
in vec2 place;
in float far;
out vec4 colour;
uniform sampler2D shadowMap;
uniform vec2 soft;
uniform float strength;

float covered(vec2 at) { return step(textureLod(shadowMap, clamp(at, 0.002, 0.998), 0.0).r, 0.9999); }

void main() {
    float sum = covered(place);
    vec2 s = soft * 0.7, t = vec2(s.x, -s.y);
    sum += covered(place + s) + covered(place - s) + covered(place + t) + covered(place - t);
    colour = vec4(0.0, 0.0, 0.0, sum * 0.2 * strength * (1.0 - hiddenAt(far).x));
}
