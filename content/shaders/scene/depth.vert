layout(location = 0) in vec3 vertexPosition;
uniform mat4 toScreen, toWorld;

void main() {
    gl_Position = toScreen * (toWorld * vec4(vertexPosition, 1.0));
}
