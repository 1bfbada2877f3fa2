// A heap of cloud. The sun comes from wherever it stands in the speck's own frame.
in vec3 sun, bright, dark;
in vec2 place;
in float cover, blur;
out vec4 colour;
uniform sampler2D picture; // lit from the right, from above, from behind; cover

void main() {
    vec4 heap = texture(picture, place, blur);
    float side = sun.x > 0.0 ? heap.r : 1.1 - heap.r, top = sun.y > 0.0 ? heap.g : 1.1 - heap.g;
    // against the sun only thin edges shine
    float front = sun.z < 0.0 ? 0.85 : 1.2 - 0.95 * heap.a + 0.55 * heap.g;
    float lit = 0.33 + 0.70 * (side * sun.x * sun.x + top * sun.y * sun.y + front * sun.z * sun.z), own = heap.a * heap.a * cover;
    colour = vec4(mix(dark, bright, lit) * own, own);
}
