// The mean of four points around each one, _Spread texels away on both axes.
in vec2 place;
uniform sampler2DArray picture;
uniform vec2 texel;
uniform float _Spread;
out vec4 colour;

vec3 at(float x, float y)
{
    return texture(picture, vec3(place + vec2(x, y) * _Spread * texel, 0.0)).rgb;
}

void main()
{
    colour = vec4((at(-1.0, -1.0) + at(-1.0, 1.0) + at(1.0, 1.0) + at(1.0, -1.0)) * 0.25, 1.0);
}
