// Cover 0 adds light, cover 1 hides what is behind: smoke, fire and glows share one buffer and one blending.
#include "air.glsl"
in vec3 look, sun;
in vec2 place;
in vec4 paint, kind;
out vec4 colour;
uniform float seaHeight;
uniform sampler2D picture; // balls of smoke: lit from the right, lit from above, heat of the core, cover

void main() {
    float distance = length(look), hidden = 1.0 - exp(-distance * hazeDensity);
    // fades into the water instead of being cut by it
    float above = smoothstep(0.0, 3.0, eye.y + look.y - seaHeight);
    if (kind.y > 2.5) {
        // a small version of the ball has lost all its edges
        vec4 mist = textureLod(picture, place, 4.5);
        float cover = 0.5 * mist.a * mist.a * paint.a * above, top = sun.y > 0.0 ? mist.g : 1.0 - mist.g;
        vec3 light = paint.rgb * (sunLight * (0.26 + 0.16 * top) + mix(horizon, zenith, 0.3) * 0.62);
        colour = vec4(develop(mix(light, hazeTowards(look / distance), hidden)) * cover, cover);
        return;
    }
    if (kind.y > 0.5) {
        vec2 q = place * 2.0 - 1.0;
        float near = 1.0 - min(dot(q, q), 1.0);
        float strength = kind.y > 1.5
            ? max(1.0 - abs(q.x), 0.0) * max(1.0 - abs(q.x), 0.0) * smoothstep(1.0, 0.2, abs(q.y))
            : near * near * near * near * near * above;
        vec3 light = sqrt(1.0 - exp(-paint.rgb * strength * (1.0 - hidden) * exposure));
        // with a cover, what is bright already gains little: a flash keeps its colour before a white cloud
        colour = vec4(light, max(light.r, max(light.g, light.b)) * paint.a * 0.8);
        return;
    }
    vec4 ball = texture(picture, place);
    float cover = ball.a * paint.a * above;
    if (cover < 0.004) discard;

    float side = sun.x > 0.0 ? ball.r * sun.x : (1.15 - ball.r) * -sun.x * 0.8;
    float top = sun.y > 0.0 ? ball.g * sun.y : (1.1 - ball.g) * -sun.y * 0.8;
    float behind = sun.z > 0.0 ? sun.z * (1.0 - ball.a) * 1.4 : -sun.z * 0.75;
    vec3 light = paint.rgb * (sunLight * (side * side + top * top + behind * abs(sun.z)) * 0.95
        + mix(horizon, zenith, 0.4) * (0.55 + 0.3 * ball.g) + kind.z * vec3(0.9, 0.35, 0.1));

    // hot places glow red, hotter ones orange, the hottest yellow
    float heat = max(ball.b * 1.35 + kind.x - 1.0, 0.0) * min(kind.x * 2.0, 1.0), heat2 = heat * heat;
    light += vec3(0.5, 0.06, 0.0) * heat + vec3(5.0, 1.15, 0.10) * heat2 + vec3(7.0, 4.6, 1.3) * heat2 * heat2;
    colour = vec4(develop(mix(light, hazeTowards(look / distance), hidden)) * cover, cover);
}
