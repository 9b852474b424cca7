in vec3 place;
in vec4 tint;
flat in vec4 area;

uniform sampler2DArray picture;
uniform vec2 origin;

out vec4 colour;

void main()
{
    vec2 pixel = gl_FragCoord.xy - origin;
    if (any(lessThan(pixel, area.xy)) || any(greaterThan(pixel, area.zw)))
        discard;
    colour = texture(picture, place) * tint;
}
