layout(location = 0) in vec3 corner;
uniform mat4 toScreen;
uniform vec3 eye;
uniform float seaHeight;
out vec3 look;

void main() {
    vec3 world = vec3(corner.x + eye.x, seaHeight, corner.z + eye.z);
    look = world - eye;
    gl_Position = toScreen * vec4(world, 1.0);
}
