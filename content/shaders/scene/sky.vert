layout(location = 0) in vec3 corner;
uniform vec3 right, up, forward;
out vec3 look;

void main() {
    look = forward + corner.x * right + corner.y * up;
    gl_Position = vec4(corner.xy, 0.99999, 1.0);
}
