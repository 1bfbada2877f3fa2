// Light of the hangar. Positions are in the hall's own metres, because the hall can be scaled.
uniform vec3 eye;
uniform vec4 hall; // position of its middle, and its scale

const float CEILING = 9.0;
const vec3 KEY = vec3(-5.5, 9.0, 7.0), BACK = vec3(7.0, 6.0, -9.0), FILL = vec3(6.0, 4.0, 8.0);
const vec3 KEY_LIGHT = vec3(1.06, 0.95, 0.81), BACK_LIGHT = vec3(0.30, 0.62, 1.0), FILL_LIGHT = vec3(0.08, 0.11, 0.15);

vec3 inHall(vec3 world) { return (world - hall.xyz) / hall.w; }

vec3 develop(vec3 c) {
    c *= 1.15;
    return pow(clamp((c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14), 0.0, 1.0), vec3(0.4545));
}

// Reflection of the two rows of lamps in a surface.
// ray: direction of the reflected view
float lampsMirrored(vec3 p, vec3 ray, float rough) {
    if (ray.y < 0.04) return 0.0;
    vec2 hit = p.xz + ray.xz * (CEILING - p.y) / ray.y;
    float blur = 0.35 + rough * 3.0, row = abs(abs(hit.x) - 3.4);
    float lamp = smoothstep(0.25, 0.25 + rough, abs(fract(hit.y / 7.0) - 0.5) + 0.19);
    return smoothstep(0.55 + blur, 0.55, row) * (1.0 - lamp * 0.6) * smoothstep(26.0, 10.0, abs(hit.y)) / (1.0 + rough * 2.5);
}
