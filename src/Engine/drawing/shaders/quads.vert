// Flat quads of the interface, in pixels from the lower left.
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 coordinate;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 clip;
layout(location = 4) in float layer;

uniform vec2 screenSize;

out vec3 place;
out vec4 tint;
flat out vec4 area;
flat out float colourful;

void main()
{
    colourful = step(-0.5, layer);
    place = vec3(coordinate, layer < -0.5 ? -1.0 - layer : layer);
    tint = vec4(colour.rgb * colour.a, colour.a);
    area = clip;
    gl_Position = vec4(position / screenSize * 2.0 - 1.0, 0.0, 1.0);
}
