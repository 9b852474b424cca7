in vec2 place;
uniform sampler2DArray picture;
out vec4 colour;

void main()
{
    colour = texture(picture, vec3(place, 0.0));
}
