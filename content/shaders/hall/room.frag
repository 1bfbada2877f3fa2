// Walls, ribs and lamps of the hangar, which fade into the dark with the distance.
#include "lamps.glsl"
in vec3 seen, dark;
in float hidden;
out vec4 colour;

void main() {
    colour = vec4(develop(mix(seen * seen, dark, hidden)), 1.0);
}
