in vec2 place;
out vec4 colour;
uniform sampler2D scene;

void main() {
    colour = vec4(textureLod(scene, place, 0.0).rgb, 1.0);
}
