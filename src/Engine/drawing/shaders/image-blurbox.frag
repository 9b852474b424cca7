// The mean of four places around each pixel; steps of different width one after another make a soft picture.
in vec2 place;
uniform sampler2DArray picture;
uniform vec2 texel;
uniform vec4 _Taps;
uniform vec4 _MoreTaps;
out vec4 colour;

vec4 at(vec2 steps)
{
    return texture(picture, vec3(place + steps * texel, 0.0));
}

void main()
{
    colour = (at(_Taps.xy) + at(_Taps.zw) + at(_MoreTaps.xy) + at(_MoreTaps.zw)) * 0.25;
}
