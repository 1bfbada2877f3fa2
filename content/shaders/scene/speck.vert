#include "air.glsl"
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexSun;    // direction of the sun in the coordinates of the turned particle
layout(location = 2) in vec2 vertexPlace;  // from -1 to 1 across the particle; for pictures the position in their texture
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in vec4 vertexKind;   // heat, shape, light of a fire beside it, height above the ground
uniform mat4 toScreen;
out vec3 look, sun, hazed;
out vec2 place;
out vec4 paint, kind, cells;
out float clear;

const float SIDE = 4.0, MARGIN = 0.492;

void main() {
    look = vertexPosition - eye;
    sun = vertexSun;
    place = vertexPlace;
    paint = vertexColour;
    kind = vertexKind;
    // the haze is computed for each vertex, because it hardly changes across a particle
    float distance = length(look);
    clear = 1.0 - hiddenAt(distance).x;
    hazed = hazeTowards(look / distance) * (1.0 - clear);
    // column of the cloud in the texture, and the two ages that are mixed
    float column = floor(max(vertexKind.y, 0.0) / SIDE), age = max(vertexKind.y, 0.0) - column * SIDE, young = min(floor(age), SIDE - 2.0);
    vec2 inside = vertexPlace * MARGIN + 0.5;
    cells = vec4(column + inside.x, young + inside.y, column + inside.x, young + 1.0 + inside.y) / SIDE;
    kind.y = vertexKind.y < 0.0 ? vertexKind.y : age - young;
    gl_Position = toScreen * vec4(vertexPosition, 1.0);
}
