layout(location = 0) in vec3 vertexPosition;
uniform mat4 toScreen, toShadow;
uniform vec3 eye;
out vec2 place;
out float far;

void main() {
    place = (toShadow * vec4(vertexPosition, 1.0)).xy * 0.5 + 0.5;
    far = length(vertexPosition - eye);
    // moved a little towards the camera, so that the ground does not cover it
    gl_Position = toScreen * vec4(mix(vertexPosition, eye, 0.012), 1.0);
}
