in vec2 place;
out vec4 colour;
uniform sampler2D scene;
uniform vec2 pixel;

const float WEIGHTS[4] = float[](0.15, 0.11, 0.08, 0.06);

void main() {
    vec3 sum = textureLod(scene, place, 0.0).rgb * 0.2;
    for (int i = 0; i < 4; i++) {
        vec2 way = pixel * (float(i) * 1.95 + 1.2);
        sum += (textureLod(scene, place + way, 0.0).rgb + textureLod(scene, place - way, 0.0).rgb) * WEIGHTS[i];
    }
    colour = vec4(sum, 1.0);
}
