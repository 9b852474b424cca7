in vec3 place;
in vec4 tint;
flat in vec4 area;
flat in float colourful;

uniform sampler2DArray picture;
uniform vec2 origin;

out vec4 colour;

void main()
{
    vec2 pixel = gl_FragCoord.xy - origin;
    if (any(lessThan(pixel, area.xy)) || any(greaterThan(pixel, area.zw)))
        discard;
    colour = texture(picture, place) * tint;
    colour.rgb = mix(vec3(dot(colour.rgb, vec3(0.3, 0.59, 0.11))), colour.rgb, colourful);
}
