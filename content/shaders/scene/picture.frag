// Flat picture in the scene, lit by the sky.
#include "air.glsl"
in vec3 look;
in vec2 place;
in vec4 paint;
out vec4 colour;
uniform sampler2D picture; // colours are multiplied by alpha

void main() {
    vec4 drawn = texture(picture, place);
    float cover = drawn.a * paint.a, distance = length(look);
    if (cover < 0.004) discard;
    vec3 own = drawn.rgb / drawn.a;
    vec3 light = own * own * paint.rgb * (sunLight * 0.35 + horizon * 0.6);
    light = mix(light, hazeTowards(look / distance), hiddenAt(distance).x);
    colour = vec4(develop(light) * cover, cover);
}
