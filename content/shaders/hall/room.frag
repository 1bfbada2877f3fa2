// Walls, ribs and lamps; they fade into the dark with the distance.
#include "lamps.glsl"
in vec3 position, normal;
in vec4 paint, surface;
out vec4 colour;

vec3 underLamp(vec3 p, vec3 n, vec3 lamp) {
    vec3 way = lamp - p;
    return vec3(0.70, 0.85, 1.0) * max(dot(n, normalize(way)), 0.0) * 4.6 / (6.0 + dot(way, way));
}

void main() {
    vec3 p = inHall(position), n = normalize(normal), ground = paint.rgb * paint.rgb;
    float distance = length(p - inHall(eye));
    if (surface.z > 0.0) {
        colour = vec4(develop(ground * surface.z * exp(-0.016 * distance)), 1.0);
        return;
    }
    vec3 light = vec3(0.03, 0.04, 0.052);
    for (int i = -2; i <= 2; i++)
        light += underLamp(p, n, vec3(3.4, 8.8, float(i) * 7.0)) + underLamp(p, n, vec3(-3.4, 8.8, float(i) * 7.0));
    vec3 dark = vec3(0.006, 0.011, 0.017) + vec3(0.008, 0.014, 0.019) * smoothstep(12.0, 0.0, p.y);
    colour = vec4(develop(mix(ground * light * paint.a, dark, 1.0 - exp(-0.030 * max(distance - 9.0, 0.0)))), 1.0);
}
