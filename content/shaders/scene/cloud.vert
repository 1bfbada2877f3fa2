#include "air.glsl"
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexSun;    // the sun as the turned speck sees it
layout(location = 2) in vec2 vertexPlace;
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in vec4 vertexKind;   // how much of the sun the other heaps leave
uniform mat4 toScreen;
uniform vec3 cloudShade;
uniform sampler2D sky;
uniform float seaHeight, thinned; // 1 for an eye in a cloud that is used to its white
out vec3 sun, bright, dark;
out vec2 place;
out float cover, blur;

void main() {
    vec3 look = vertexPosition - eye;
    float distance = length(look), hidden = hiddenAt(distance).x;
    sun = vertexSun;
    place = vertexPlace;
    // far ones are a little blurred: sharp borders would make them stickers. Near by one sees how they boil
    blur = mix(-0.6, 0.9, smoothstep(400.0, 2200.0, distance));
    // fades into the water instead of being cut by it
    cover = vertexColour.a * smoothstep(-1.5, 3.0, vertexPosition.y - seaHeight);
    // from inside, heaps near by are veils
    cover *= 1.0 - 0.75 * thinned * smoothstep(900.0, 300.0, distance);
    // from far away the heaps of a cloud are one
    float sunny = mix(vertexKind.x, 0.75, 0.15 * smoothstep(600.0, 3500.0, distance));
    // developed here once: a pixel only mixes the two
    vec3 v = look / distance, shade = vertexColour.rgb * cloudShade * (0.42 + 0.42 * sunny);
    // far ones melt into the sky that was painted behind them, or they would stand before it like cut out of paper
    vec3 far = mix(hazeTowards(v), skyLight(textureLod(sky, skyPlace(v), 4.0).rgb), 0.85);
    hidden = max(hidden, 0.62 * smoothstep(2500.0, 9000.0, distance));
    cover *= 1.0 - 0.45 * smoothstep(1800.0, 7000.0, distance);
    // drops throw light forwards: before the sun a cloud has white borders and a dark heart
    float sunward = max(dot(v, sunWay), 0.0);
    sunward *= sunward;
    sunward *= sunward;
    dark = develop(mix(shade * (1.0 - 0.25 * sunward), far, hidden));
    bright = develop(mix(shade + vertexColour.rgb * sunLight * (0.62 + 0.9 * sunward) * sunny, far, hidden));
    gl_Position = toScreen * vec4(vertexPosition, 1.0);
}
