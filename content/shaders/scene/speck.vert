layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexSun;    // the sun as the turned speck sees it
layout(location = 2) in vec2 vertexPlace;
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in vec4 vertexKind;   // heat, shape, light of a fire beside it
uniform mat4 toScreen;
uniform vec3 eye;
out vec3 look, sun;
out vec2 place;
out vec4 paint, kind;

void main() {
    look = vertexPosition - eye;
    sun = vertexSun;
    place = vertexPlace;
    paint = vertexColour;
    kind = vertexKind;
    gl_Position = toScreen * vec4(vertexPosition, 1.0);
}
