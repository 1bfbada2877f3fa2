// Shadow of a tree on the land. FOOT draws the dark ground below the tree instead.
in vec2 place;
out vec4 colour;
#ifdef FOOT
in float near;

void main() {
    float open = min(dot(place, place), 1.0);
    colour = vec4(0.0, 0.0, 0.0, (1.0 - open) * (1.0 - open * 0.5) * 0.5 * near);
}
#else
uniform sampler2D trees;

void main() {
    colour = vec4(0.0, 0.0, 0.0, texture(trees, place, 1.0).a * 0.45);
}
#endif
