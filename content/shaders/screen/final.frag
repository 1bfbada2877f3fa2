// Draws the finished scene on the screen, with bloom, contrast, saturation and darker corners. SMOOTH_EDGES also smooths edges, NIGHT
// reduces the colour of dark places, and DROPS shows drops on the lens.
in vec2 place;
out vec4 colour;
uniform sampler2D scene, bloom;
uniform vec2 pixel;
uniform float bloomStrength, saturation, darkSaturation, contrast;

// Noise that hides the steps between two similar colours, which would be visible as rings in fog.
float grain() { return fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.005837)))) * 0.0086 - 0.0043; }

float lightness(vec3 c) { return dot(c, vec3(0.3, 0.59, 0.11)); }

#ifdef SMOOTH_EDGES
float lightnessAt(vec2 at) { return lightness(textureLod(scene, at, 0.0).rgb); }

// Smooths an edge: follows it to both ends, and shifts the colour across the edge, the more the nearer an end is.
vec3 smoothed(vec3 own, vec2 place) {
    float here = lightness(own);
    float up = lightnessAt(place + vec2(0.0, pixel.y)), down = lightnessAt(place - vec2(0.0, pixel.y));
    float right = lightnessAt(place + vec2(pixel.x, 0.0)), left = lightnessAt(place - vec2(pixel.x, 0.0));
    float least = min(here, min(min(up, down), min(right, left))), most = max(here, max(max(up, down), max(right, left)));
    float range = most - least;
    if (range <= max(0.045, most * 0.11)) return own;

    bool level = abs(up + down - 2.0 * here) >= abs(right + left - 2.0 * here);
    float before = level ? down : left, after = level ? up : right;
    float stepBefore = abs(before - here), stepAfter = abs(after - here);
    vec2 across = level ? vec2(0.0, pixel.y) : vec2(pixel.x, 0.0), along = level ? vec2(pixel.x, 0.0) : vec2(0.0, pixel.y);
    if (stepBefore >= stepAfter) across = -across;
    float middle = 0.5 * (here + (stepBefore >= stepAfter ? before : after)), enough = max(stepBefore, stepAfter) * 0.3;
    vec2 edge = place + across * 0.5;

    float way1 = 0.0, way2 = 0.0, end1 = 0.0, end2 = 0.0;
    bool found1 = false, found2 = false;
    for (int i = 0; i < 7; i++) {
        float stride = i < 4 ? 1.0 : i < 6 ? 2.0 : 4.0;
        if (!found1) { way1 += stride; end1 = lightnessAt(edge - along * way1) - middle; found1 = abs(end1) >= enough; }
        if (!found2) { way2 += stride; end2 = lightnessAt(edge + along * way2) - middle; found2 = abs(end2) >= enough; }
        if (found1 && found2) break;
    }
    float nearest = min(way1, way2), end = way1 < way2 ? end1 : end2;
    float shift = (end < 0.0) != (here < middle) ? 0.5 - nearest / (way1 + way2) : 0.0;
    float lone = abs((up + down + right + left) * 0.25 - here) / range;
    return textureLod(scene, place + across * max(shift, min(lone * lone * 0.45, 0.35)), 0.0).rgb;
}
#endif

#ifdef DROPS
uniform vec4 drops; // amount, count, distance that they have run, width of the picture relative to its height

float chance(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

// Drops with a round head and a thin tail, which the airflow drives outwards. Each shifts the picture behind it a little to the side.
vec2 throughDrops(vec2 at) {
    vec2 from = (at - 0.5) * vec2(drops.w, 1.0);
    float far = length(from);
    // the middle stays dry, because the player aims there
    float wet = drops.x * smoothstep(0.22, 0.6, far);
    if (wet <= 0.0) return at;
    float turn = atan(from.y, from.x) / 6.2831853 + 0.5, shift = 0.0;
    for (int size = 1; size <= 2; size++) {
        float lanes = floor(drops.y * 10.0) * float(size), lane = floor(turn * lanes), pace = chance(vec2(lane, float(size)));
        float along = log2(far) * 2.5 - drops.z * (0.5 + pace) * 8.0 + pace * 50.0;
        vec2 cell = vec2(lane, floor(along));
        float across = fract(turn * lanes) - 0.5 - (chance(cell) - 0.5) * 0.5, part = fract(along);
        float width = 0.2 * smoothstep(0.1, 0.85, part) * (1.0 - smoothstep(0.85, 0.95, part));
        if (chance(cell + 3.0) < wet * 0.22 && abs(across) < width) shift -= across * (1.0 - abs(across) / width) * 7.0 * far / lanes;
    }
    vec2 side = vec2(-from.y, from.x) / far;
    return clamp(at + side * shift / vec2(drops.w, 1.0), 0.001, 0.999);
}
#endif

void main() {
#ifdef DROPS
    vec2 at = throughDrops(place);
#else
    vec2 at = place;
#endif
    vec3 c = textureLod(scene, at, 0.0).rgb;
#ifdef SMOOTH_EDGES
    c = smoothed(c, at);
#endif
#ifdef BLOOM
    c += textureLod(bloom, place, 0.0).rgb * bloomStrength * (1.0 - c * 0.75);
#endif
    c = mix(c, c * c * (3.0 - 2.0 * c), contrast);
#ifdef NIGHT
    float light = lightness(c);
    c = mix(vec3(light), c, mix(darkSaturation, 1.0, min(light * 2.5, 1.0)));
#endif
    c = mix(vec3(lightness(c)), c, saturation);
    vec2 off = place - 0.5;
    colour = vec4(c * (1.0 - dot(off, off) * 0.42) + grain(), 1.0);
}
