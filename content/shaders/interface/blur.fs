#version 330
// Blurs in one direction; a second pass across it completes the blur. Each read lies between two pixels and so averages both.
in vec2 fragTexCoord;
out vec4 colour;
uniform sampler2D texture0;
uniform vec2 direction;

void main()
{
    vec3 sum = texture(texture0, fragTexCoord).rgb * 0.227;
    sum += (texture(texture0, fragTexCoord + direction * 1.385).rgb + texture(texture0, fragTexCoord - direction * 1.385).rgb) * 0.316;
    sum += (texture(texture0, fragTexCoord + direction * 3.231).rgb + texture(texture0, fragTexCoord - direction * 3.231).rgb) * 0.0705;
    colour = vec4(sum, 1.0);
}
