#version 330
// Averages 4×4 pixels with four reads, each in the middle of four pixels.
in vec2 fragTexCoord;
out vec4 colour;
uniform sampler2D texture0;
uniform vec2 direction;

void main()
{
    vec2 aside = vec2(direction.x, -direction.y);
    colour = vec4((texture(texture0, fragTexCoord + direction).rgb + texture(texture0, fragTexCoord - direction).rgb
        + texture(texture0, fragTexCoord + aside).rgb + texture(texture0, fragTexCoord - aside).rgb) * 0.25, 1.0);
}
