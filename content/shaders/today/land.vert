layout(location = 0) in vec3 vertexPosition;
uniform mat4 toScreen;
uniform vec3 eye;
uniform float hazeDensity;
out vec3 look;
out vec2 ground;
out float hidden;

void main() {
    look = vertexPosition - eye;
    ground = vertexPosition.xz;
    // peaks stand in thinner air
    float density = hazeDensity * (0.55 + 0.45 * exp(-max(vertexPosition.y, 0.0) / 420.0));
    hidden = 1.0 - exp(-length(look) * density);
    gl_Position = toScreen * vec4(vertexPosition, 1.0);
}
