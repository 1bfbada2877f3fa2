#include "air.glsl"
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec2 vertexSkin;
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in vec4 vertexSurface;
uniform mat4 toScreen, toWorld;
#ifdef MIRRORS
out vec3 onScreen;
#endif
out vec3 position, normal;
out vec2 skinPlace;
out vec4 paint, surface;
out float flashed;

#ifdef SHADOWS
uniform mat4 toShadow;
out vec3 shadowPlace;

// Distance in metres from the surface at which its shadow is looked up, so that it does not shade itself.
const float SHADOW_LIFT = 0.07;
#endif

void main() {
    vec4 world = toWorld * vec4(vertexPosition, 1.0);
    position = world.xyz;
    normal = mat3(toWorld) * vertexNormal;
    flashed = flashAt(position, normalize(normal));
    skinPlace = vertexSkin;
    paint = vertexColour;
    surface = vertexSurface;
#ifdef SHADOWS
    shadowPlace = (toShadow * vec4(position + normalize(normal) * SHADOW_LIFT, 1.0)).xyz * 0.5 + 0.5;
#endif
    gl_Position = toScreen * world;
#ifdef MIRRORS
    onScreen = gl_Position.xyw;
#endif
}
