// Lines and trails, whose corners are worked out beforehand.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 coordinate;
layout(location = 2) in vec4 tint;

uniform mat4 toClip;

out vec3 place;
out vec4 surface;

void main()
{
    place = coordinate;
    surface = vec4(tint.rgb * tint.rgb, tint.a);
    gl_Position = toClip * vec4(position, 1.0);
}
