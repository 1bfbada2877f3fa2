// Computes the light for each vertex. The faces of the walls are small enough for that.
#include "lamps.glsl"
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in vec4 vertexSurface; // z: glow
uniform mat4 toScreen, toWorld;
out vec3 seen; // square root of the light, which looks smoother when it is interpolated
out vec3 dark;
out float hidden;

vec3 underLamp(vec3 p, vec3 n, vec3 lamp) {
    vec3 way = lamp - p;
    return vec3(0.70, 0.85, 1.0) * max(dot(n, normalize(way)), 0.0) * 4.6 / (6.0 + dot(way, way));
}

void main() {
    vec4 world = toWorld * vec4(vertexPosition, 1.0);
    vec3 p = inHall(world.xyz), n = normalize(mat3(toWorld) * vertexNormal), ground = vertexColour.rgb * vertexColour.rgb;
    float distance = length(p - inHall(eye));
    vec3 light = vec3(0.03, 0.04, 0.052);
    for (int i = -2; i <= 2; i++)
        light += underLamp(p, n, vec3(3.4, 8.8, float(i) * 7.0)) + underLamp(p, n, vec3(-3.4, 8.8, float(i) * 7.0));
    bool lamp = vertexSurface.z > 0.0;
    seen = sqrt(lamp ? ground * vertexSurface.z * exp(-0.016 * distance) : ground * light * vertexColour.a);
    dark = vec3(0.006, 0.011, 0.017) + vec3(0.008, 0.014, 0.019) * smoothstep(12.0, 0.0, p.y);
    hidden = lamp ? 0.0 : 1.0 - exp(-0.030 * max(distance - 9.0, 0.0));
    gl_Position = toScreen * world;
}
