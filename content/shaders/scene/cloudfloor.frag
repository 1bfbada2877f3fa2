// Closed layer of clouds, seen from above. It has bulges of three sizes, lit from the side.
#include "air.glsl"
in vec3 look;
out vec4 colour;
uniform sampler2D detail; // its alpha has round bulges with gaps between them
uniform vec3 cloudShade;

const float BULGE = 330.0; // height difference between gaps and bulges in metres

float heaps(vec2 p, float level) {
    p += time * vec2(9.0, 3.0);
    float large = textureLod(detail, p / 17000.0, max(level - 1.7, 0.0)).a;
    // each size is turned, so that the repetition of the texture is not visible
    float middle = textureLod(detail, vec2(p.x * 0.8 + p.y * 0.6, p.y * 0.8 - p.x * 0.6) / 6100.0 + large * 0.05, level).a;
    float small = textureLod(detail, vec2(p.x * 0.6 - p.y * 0.8, p.y * 0.6 + p.x * 0.8) / 1900.0, level + 1.6).a;
    return large * 0.52 + middle * 0.33 + small * 0.15;
}

void main() {
    float distance = length(look);
    vec3 v = look / distance;
    vec2 p = look.xz + eye.xz;
    // mipmap level, from the metres that a pixel covers
    float level = log2(distance * 0.0016 / max(-v.y, 0.06) / 6.0 + 1.0);
    // parallax: the view hits high bulges before it reaches the layer's middle
    vec2 lean = v.xz / max(-v.y, 0.12);
    float height = heaps(p, level);
    height = heaps(p - lean * BULGE * (height - 0.5), level);
    vec2 place = p - lean * BULGE * (height - 0.5);
    float lower = heaps(place + normalize(sunWay.xz) * 170.0, level + 0.5);
    float lit = clamp(0.55 + (height - lower) * 3.2, 0.0, 1.0), top = smoothstep(0.25, 0.8, height);
    vec3 light = sunLight * (0.10 + 0.42 * lit) * (0.45 + 0.55 * top) + cloudShade * mix(0.42, 0.85, top);
    colour = vec4(develop(mix(light, hazeTowards(v), hiddenAt(distance).x)), 1.0);
}
