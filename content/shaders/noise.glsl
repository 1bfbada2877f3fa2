uint scramble(uint x) {
    x ^= x >> 16; x *= 0x7feb352du;
    x ^= x >> 15; x *= 0x846ca68bu;
    return x ^ (x >> 16);
}

float random(ivec3 p) {
    return float(scramble(uint(p.x) * 73856093u ^ uint(p.y) * 19349663u ^ uint(p.z) * 83492791u) & 0xffffffu) / 16777216.0;
}

float noise(vec3 p) {
    ivec3 i = ivec3(floor(p));
    vec3 f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    ivec2 o = ivec2(0, 1);
    return mix(
        mix(mix(random(i), random(i + o.yxx), f.x), mix(random(i + o.xyx), random(i + o.yyx), f.x), f.y),
        mix(mix(random(i + o.xxy), random(i + o.yxy), f.x), mix(random(i + o.xyy), random(i + o.yyy), f.x), f.y), f.z);
}

// Turns each layer of noise, and makes it twice as fine as the one before.
const mat3 NEXT_LAYER = mat3(0.0, 1.6, 1.2, -1.6, 0.72, -0.96, -1.2, -0.96, 1.28);

float layers(vec3 p, int count) {
    float share = 0.5, sum = 0.0, all = 0.0;
    for (int i = 0; i < count; i++) {
        sum += share * noise(p);
        all += share;
        p = NEXT_LAYER * p + 3.7;
        share *= 0.5;
    }
    return sum / all;
}
