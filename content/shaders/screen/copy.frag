// Copies a finished picture.
out vec4 colour;
uniform sampler2D scene;

void main() { colour = texelFetch(scene, ivec2(gl_FragCoord.xy), 0); }
