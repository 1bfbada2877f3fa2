in vec2 place;
in vec3 bright, dark, sunSeen;
in float near;
out vec4 colour;
uniform sampler2D trees; // normal to the right and upwards, openness to the sky, opacity

void main() {
    // near trees use a coarser mipmap level, because single leaves would look like steps along the edge
    vec4 leaf = texture(trees, place, near - 0.6);
    if (leaf.a < 0.45) discard;
    vec2 n = leaf.xy * 2.0 - 1.0;
    float sunny = dot(n, sunSeen.xy) + sqrt(max(1.0 - dot(n, n), 0.0)) * sunSeen.z;
    // some light shines through the leaves from behind, and the sky lights the tops
    float lit = (max(sunny, sunny * -0.35) * 0.66 + 0.20 + 0.17 * n.y) * leaf.b * leaf.b * 1.45;
    // a darker edge hides the steps of the pixels
    lit *= 1.0 - near * smoothstep(0.95, 0.45, leaf.a) * 0.45;
    colour = vec4(mix(dark, bright, lit), 1.0);
}
