in vec2 place;
out vec4 colour;
uniform sampler2D trees;

void main() {
    colour = vec4(0.0, 0.0, 0.0, texture(trees, place, 1.0).a * 0.45);
}
