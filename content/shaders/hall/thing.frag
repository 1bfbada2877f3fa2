// Models in the hangar.
#include "lamps.glsl"
in vec3 position, normal;
in vec2 skinPlace;
in vec4 paint, surface; // surface: metal, rough, glow, painted
out vec4 colour;
uniform sampler2D skin;
uniform vec3 tint, ownLight;
uniform float glow, polish, glass;

void main() {
    vec3 p = inHall(position), look = normalize(inHall(eye) - p), n = normalize(normal);
    if (dot(n, look) < 0.0) n = -n;
    float facing = max(dot(n, look), 0.0);
    vec4 painted = mix(vec4(1.0), texture(skin, skinPlace), surface.w);
    vec3 ground = paint.rgb * painted.rgb;
    ground *= ground * tint;
    float open = paint.a, rough = clamp(surface.y * 0.85 + (1.0 - painted.a) * 0.3 - polish, 0.05, 1.0), metal = surface.x;

    vec3 key = normalize(KEY - p), back = normalize(BACK - p), fill = normalize(FILL - p);
    float keyed = max(dot(n, key), 0.0), backed = max(dot(n, back), 0.0);
    vec3 light = mix(vec3(0.020, 0.027, 0.036), vec3(0.085, 0.115, 0.15), n.y * 0.5 + 0.5) * open;
    light += KEY_LIGHT * keyed + BACK_LIGHT * backed + FILL_LIGHT * max(dot(n, fill), 0.0);
    vec3 c = ground * (1.0 - metal * 0.8) * light;

    float edge = 0.04 + 0.6 * pow(1.0 - facing, 5.0), sharp = mix(180.0, 10.0, rough);
    vec3 shine = KEY_LIGHT * pow(max(dot(n, normalize(key + look)), 0.0), sharp) * keyed
        + BACK_LIGHT * pow(max(dot(n, normalize(back + look)), 0.0), sharp) * backed * 1.6;
    c += shine * (1.0 - rough) * 0.9 * mix(vec3(1.0), ground * 3.0, metal);
    c += vec3(0.72, 0.88, 1.0) * lampsMirrored(p, reflect(-look, n), rough) * (edge * 2.0 + 0.05 * (1.0 - rough)) * 1.3 * smoothstep(0.0, 0.16, facing) * open;
    c += vec3(0.05, 0.08, 0.11) * edge + paint.rgb * surface.z * glow * 0.4 + (ground + 0.05) * ownLight;
    if (glass > 0.5) {
        // reflections, and a little of the glass's own colour
        vec3 seen = shine * 0.8 + vec3(0.72, 0.88, 1.0) * lampsMirrored(p, reflect(-look, n), 0.03) * (edge * 2.6 + 0.10) * open;
        float cover = clamp(0.16 + edge * 0.75, 0.0, 0.9);
        colour = vec4(develop(seen + ground * 0.10 * light) * 0.95, cover);
        return;
    }
    colour = vec4(develop(c), 1.0);
}
