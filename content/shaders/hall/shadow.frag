// Paints the soft shadow on the hangar's floor, seen from above. Red is 1 where no light falls.
in vec2 place;
out vec4 colour;
uniform sampler2D shadowMap;
uniform mat4 toShadow;
uniform vec4 hall; // position of its middle, and its scale
uniform float reach;

void main() {
    vec2 p = (place * 2.0 - 1.0) * reach;
    vec3 lit = (toShadow * vec4(hall.xyz + vec3(p.x, 0.0, p.y) * hall.w, 1.0)).xyz * 0.5 + 0.5;
    // the lamps are large, so the shadow is the average of many places around this one
    float sum = 0.0;
    for (int i = 0; i < 16; i++) {
        float turn = float(i) * 2.39996, away = sqrt((float(i) + 0.5) / 16.0) * 0.035;
        vec2 at = lit.xy + vec2(cos(turn), sin(turn)) * away;
        sum += any(notEqual(at, clamp(at, 0.0, 1.0))) ? 0.0 : step(texture(shadowMap, at).r, lit.z - 0.004);
    }
    colour = vec4(sum / 16.0, 0.0, 0.0, 1.0);
}
