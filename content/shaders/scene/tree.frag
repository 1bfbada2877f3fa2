in vec2 place;
in vec3 bright, dark, sunSeen;
in float near;
out vec4 colour;
uniform sampler2D trees; // where it looks to the right, where upwards, how open it is, cover

void main() {
    // close by, single leaves would be steps along its edge
    vec4 leaf = texture(trees, place, near - 0.6);
    if (leaf.a < 0.45) discard;
    vec2 n = leaf.xy * 2.0 - 1.0;
    float sunny = dot(n, sunSeen.xy) + sqrt(max(1.0 - dot(n, n), 0.0)) * sunSeen.z;
    // leaves let some light through from behind, and the sky lights their tops
    float lit = (max(sunny, sunny * -0.35) * 0.66 + 0.20 + 0.17 * n.y) * leaf.b * leaf.b * 1.45;
    // a dim rim hides the steps of its pixels
    lit *= 1.0 - near * smoothstep(0.95, 0.45, leaf.a) * 0.45;
    colour = vec4(mix(dark, bright, lit), 1.0);
}
