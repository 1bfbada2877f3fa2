// Covers a rectangle of the screen. area: its lower left and upper right corner, from 0 to 1.
layout(location = 0) in vec3 corner;
uniform vec4 area;
uniform float layer; // depth: pixels that were drawn with a lower one are kept
out vec2 place;

void main() {
    place = mix(area.xy, area.zw, corner.xy * 0.5 + 0.5);
    gl_Position = vec4(place * 2.0 - 1.0, layer, 1.0);
}
