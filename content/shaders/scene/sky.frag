#include "air.glsl"
in vec3 look;
out vec4 colour;
uniform sampler2D sky;
uniform vec3 tint;

void main() {
    vec3 v = normalize(look);
    vec3 light = v.y < 0.0 ? hazeTowards(v) : skyLight(textureLod(sky, skyPlace(v), 0.0).rgb) * tint;
    light += sunLight * smoothstep(0.99985, 0.99993, dot(v, sunWay)) * 6.0;
    colour = vec4(develop(light), 1.0);
}
