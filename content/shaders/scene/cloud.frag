// One puff of a cloud. sun: direction of the sun in the coordinates of the puff, which is turned.
in vec3 sun, bright, dark;
in vec2 place;
in float cover, blur;
out vec4 colour;
uniform sampler2D picture; // light from the right, from above, from behind; opacity

void main() {
    vec4 heap = texture(picture, place, blur);
    float side = sun.x > 0.0 ? heap.r : 1.1 - heap.r, top = sun.y > 0.0 ? heap.g : 1.1 - heap.g;
    // in front of the sun, only thin edges are bright
    float front = sun.z < 0.0 ? 0.85 : 1.2 - 0.95 * heap.a + 0.55 * heap.g;
    float lit = 0.33 + 0.70 * (side * sun.x * sun.x + top * sun.y * sun.y + front * sun.z * sun.z), own = heap.a * heap.a * cover;
    colour = vec4(mix(dark, bright, lit) * own, own);
}
