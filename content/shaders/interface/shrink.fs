#version 330
// Four reads between pixels take in all sixteen that become one.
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
