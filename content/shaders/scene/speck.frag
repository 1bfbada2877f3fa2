// Particles. With alpha 0 they add light, with alpha 1 they hide the background, so smoke, fire and glows can be drawn together.
// LIGHTS is for groups without smoke, because branches save no time if the processor draws.
#include "air.glsl"
in vec3 sun, hazed;
in vec2 place;
in vec4 paint, kind, cells; // kind: heat; mix of two ages, or -1 for a glow and -2 for a line; light of a fire beside it; height above the ground
in float clear;
out vec4 colour;
uniform sampler2D picture; // clouds of smoke: light from the right, light from above, how long it burns, opacity

vec4 lightSpeck(float near, float away, float above) {
    float edge = 1.0 - abs(place.x);
    float strength = kind.y < -1.5 ? edge * edge * smoothstep(1.0, 0.2, abs(place.y)) : near * near * (0.07 / (0.07 + away)) * above;
    // the longer exposure of nights does not make lamps larger
    vec3 light = sqrt(1.0 - exp(-paint.rgb * strength * clear * min(exposure, 1.0)));
    // the alpha keeps the colour of a flash in front of a bright cloud
    return vec4(light, max(light.r, max(light.g, light.b)) * paint.a * 0.8);
}

void main() {
    float away = min(dot(place, place), 1.0), near = 1.0 - away, above = clamp(kind.w, 0.0, 1.0);
#ifdef LIGHTS
    colour = lightSpeck(near, away, above);
#else
    vec4 ball = mix(texture(picture, cells.xy), texture(picture, cells.zw), max(kind.y, 0.0));
    if (kind.y < -0.5) {
        colour = lightSpeck(near, away, above);
        return;
    }
    // negative heat means mist, which has no edge
    float cover = (kind.x < 0.0 ? near * near * (0.2 + 0.3 * ball.a) : ball.a) * paint.a * above;
    // black smoke has visible folds; white smoke is lit more evenly, because overlapping clouds would look like scales
    float white = min(paint.g, 1.0);
    vec2 lit = vec2(sun.x > 0.0 ? ball.r : 0.8 - 0.8 * ball.r, sun.y > 0.0 ? ball.g : 0.8 - 0.8 * ball.g);
    lit = mix(lit * lit, 0.17 + 0.29 * lit, white);
    float behind = sun.z > 0.0 ? sun.z * mix(1.3 - 1.3 * ball.a, 0.57 - 0.17 * ball.a, white) : sun.z * sun.z * mix(0.375 + 0.375 * ball.g, 0.45 + 0.15 * ball.g, white);
    vec3 light = paint.rgb * (sunLight * (dot(lit, sun.xy * sun.xy) + behind)
        + mix(horizon, zenith, 0.4) * mix(0.12 + 1.1 * ball.g * ball.g, 0.22 + 0.38 * ball.g, white) + kind.z * vec3(1.3, 0.62, 0.25));

    // hot places glow red, hotter ones orange, the hottest yellow; at the end there are only embers
    float heat = max(ball.b + kind.x - 1.0, 0.0) * min(0.1 + kind.x * 1.1, 1.0), heat2 = heat * heat;
    light += vec3(1.0, 0.08, 0.0) * heat + vec3(4.4, 1.05, 0.05) * heat2 + vec3(2.6, 1.6, 0.30) * heat2 * heat2;
    colour = vec4(develop(light * clear + hazed) * cover, cover);
#endif
}
