#include "air.glsl"
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexSun;    // the sun as the turned speck sees it
layout(location = 2) in vec2 vertexPlace;
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in vec4 vertexKind;   // how much of the sun the other heaps leave
uniform mat4 toScreen;
uniform vec3 cloudShade;
uniform float seaHeight, thinned; // 1 for an eye in a cloud that is used to its white
out vec3 sun, bright, dark;
out vec2 place;
out float cover;

void main() {
    vec3 look = vertexPosition - eye;
    float distance = length(look), hidden = 1.0 - exp(-distance * hazeDensity);
    sun = vertexSun;
    place = vertexPlace;
    // fades into the water instead of being cut by it
    cover = vertexColour.a * smoothstep(-1.5, 3.0, vertexPosition.y - seaHeight);
    // from inside, heaps near by are veils
    cover *= 1.0 - 0.75 * thinned * smoothstep(900.0, 300.0, distance);
    // from far away the heaps of a cloud are one
    float sunny = mix(vertexKind.x, 0.75, 0.15 * smoothstep(600.0, 3500.0, distance));
    // developed here once: a pixel only mixes the two
    vec3 far = hazeTowards(look / distance), shade = vertexColour.rgb * cloudShade * (0.56 + 0.42 * sunny);
    // drops throw light forwards: before the sun a cloud has white borders
    float sunward = max(dot(look / distance, sunWay), 0.0);
    shade += vertexColour.rgb * sunLight * (0.28 * sunny * sunward * sunward * sunward * sunward);
    dark = develop(mix(shade, far, hidden));
    bright = develop(mix(shade + vertexColour.rgb * sunLight * 0.66 * sunny, far, hidden));
    gl_Position = toScreen * vec4(vertexPosition, 1.0);
}
