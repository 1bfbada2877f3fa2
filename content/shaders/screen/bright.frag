// Keeps only pixels that are bright enough for bloom.
in vec2 place;
out vec4 colour;
uniform sampler2D scene;
uniform vec2 pixel;

void main() {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; i++) {
        vec3 c = textureLod(scene, place + vec2(float(i & 1) * 2.0 - 1.0, float(i >> 1) * 2.0 - 1.0) * 1.5 * pixel, 0.0).rgb;
        sum += c * smoothstep(0.86, 1.0, max(max(c.r, c.g), c.b));
    }
    colour = vec4(sum * 0.25, 1.0);
}
