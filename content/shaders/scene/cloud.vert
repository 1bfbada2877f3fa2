#include "air.glsl"
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexSun;    // direction of the sun in the coordinates of the turned puff
layout(location = 2) in vec2 vertexPlace;
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in vec4 vertexKind;   // x: share of the sunlight that the other puffs let through
uniform mat4 toScreen;
uniform vec3 cloudShade;
uniform sampler2D sky;
uniform float seaHeight, thinned; // thinned: 1 if the camera has been inside a cloud for a moment
out vec3 sun, bright, dark;
out vec2 place;
out float cover, blur;

void main() {
    vec3 look = vertexPosition - eye;
    float distance = length(look), hidden = hiddenAt(distance).x;
    sun = vertexSun;
    place = vertexPlace;
    // distant puffs are a little blurred, because sharp edges would look like paper
    blur = mix(-0.6, 0.9, smoothstep(400.0, 2200.0, distance));
    // fades out at the water, which would otherwise cut the puff off
    cover = vertexColour.a * smoothstep(-1.5, 3.0, vertexPosition.y - seaHeight);
    // from inside a cloud, near puffs are thin
    cover *= 1.0 - 0.75 * thinned * smoothstep(900.0, 300.0, distance);
    // the light of distant puffs is more even
    float sunny = mix(vertexKind.x, 0.75, 0.15 * smoothstep(600.0, 3500.0, distance));
    // both colours are converted for the screen here; the pixels only mix them
    vec3 v = look / distance, shade = vertexColour.rgb * cloudShade * (0.42 + 0.42 * sunny);
    // distant puffs take on the colour of the sky behind them
    vec3 far = mix(hazeTowards(v), skyLight(textureLod(sky, skyPlace(v), 4.0).rgb), 0.85);
    hidden = max(hidden, 0.62 * smoothstep(2500.0, 9000.0, distance));
    cover *= 1.0 - 0.45 * smoothstep(1800.0, 7000.0, distance);
    // in front of the sun, a cloud has a bright edge and a dark middle
    float sunward = max(dot(v, sunWay), 0.0);
    sunward *= sunward;
    sunward *= sunward;
    dark = develop(mix(shade * (1.0 - 0.25 * sunward), far, hidden));
    bright = develop(mix(shade + vertexColour.rgb * sunLight * (0.62 + 0.9 * sunward) * sunny, far, hidden));
    gl_Position = toScreen * vec4(vertexPosition, 1.0);
}
