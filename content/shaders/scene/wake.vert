layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexShape; // position across the wake from -1 to 1, half the width, strength, age
uniform mat4 toScreen;
uniform vec3 eye;
out vec3 look;
out vec2 ground;
out vec4 shape;

void main() {
    look = vertexPosition - eye;
    ground = vertexPosition.xz;
    shape = vertexShape;
    gl_Position = toScreen * vec4(mix(vertexPosition, eye, 0.008), 1.0);
}
