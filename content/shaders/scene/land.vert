#include "air.glsl"
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexKind; // slope along x and z, and amount of wood
uniform mat4 toScreen;
uniform float wetShore;
uniform float beyond; // distance up to which land beyond the edge is drawn
uniform sampler2D waves;
uniform vec4 fold; // mirrors x and z for the land beyond the edge: factors, and what is added
out vec3 look, place, kind, hazed;
out float hidden, flashed, sunlit;
#ifdef COARSE
out vec4 share; // amounts of detail, of sunlight and of sand, and the slope
out vec2 bend;
#endif

void main() {
    vec3 at = vec3(vertexPosition.x * fold.x + fold.z, vertexPosition.y, vertexPosition.z * fold.y + fold.w);
    look = at - eye;
    place = vertexPosition;
    kind = vertexKind.xyz;
    float distance = length(look);
    flashed = flashAt(at, vec3(0.0, 1.0, 0.0));
    vec4 region = regionAt(waves, at.xz);
    sunlit = underClouds(region);
#ifdef COARSE
    // shifts the tiles of the details a little, so that their rows are not visible
    bend = vec2(sin(place.z / 173.0) + sin(place.x / 311.0 + place.z / 97.0), sin(place.x / 157.0 + 2.0) + sin(place.z / 287.0 - place.x / 113.0)) * 17.0;
    float slope = length(kind.xy);
    vec3 n = vec3(-kind.x, 1.0, -kind.y) / sqrt(1.0 + slope * slope);
    share = vec4(exp(-distance * distance / 5.0e6), clamp(dot(n, sunWay) * 2.5 + 0.3, 0.3, 1.0),
        wetShore < 1.0 ? smoothstep(9.0, 5.0, place.y) : 0.55 * smoothstep(0.85, 0.42, slope), slope);
#endif
    // there is less haze at the height of the peaks
    hidden = hiddenAt(distance * (0.55 + 0.45 * exp(-max(vertexPosition.y, 0.0) / 420.0))).x;
    if (fold.xy != vec2(1.0))
        hidden = max(hidden, smoothstep(0.6 * beyond, 0.95 * beyond, distance));
    hazed = hazeTowards(look / distance) * hidden;
#ifdef DUST
    // near the camera, the dust has denser parts, which move with the wind
    float banks = clamp(2.2 - distance / 5000.0, 0.0, 1.0) * (regionAt(waves, at.xz * vec2(2.3, 1.1) + time * 40.0).z + region.z - 1.0);
    hazed *= 1.0 + 0.6 * banks;
#endif
    gl_Position = toScreen * vec4(at, 1.0);
}
