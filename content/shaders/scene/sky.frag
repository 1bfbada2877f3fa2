#include "air.glsl"
in vec3 look;
out vec4 colour;
uniform sampler2D sky;
uniform vec3 tint;

#ifdef HAZY
uniform float white; // 1: in the middle of a cloud
uniform float buried; // 1: nothing but haze
uniform float dust; // how much of a look straight upwards a storm hides
#endif

void main() {
    vec3 v = normalize(look);
    // a little haze is painted below the horizon
    vec3 light = skyLight(textureLod(sky, skyPlace(v), 0.0).rgb) * tint;
    // the disc of the sun in its glare
    float sunward = max(dot(v, sunWay), 0.0);
    if (sunward > 0.997) light += sunLight * (smoothstep(0.99988, 0.99995, sunward) * 6.0 + pow(sunward, 2600.0) * 1.3);
#ifdef HAZY
    // as thick as over the far sea, or the horizon would show through the cloud
    float hidden = v.y < 0.0 ? 1.0 : 1.0 - (1.0 - buried) * exp(-60.0 * white * white - dust / max(v.y, 0.01));
    light = mix(light, hazeTowards(v), hidden);
#endif
    colour = vec4(develop(light), 1.0);
}
