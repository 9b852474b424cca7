// Quads that turn to the camera, one for each record.
layout(location = 0) in vec3 centre;
layout(location = 1) in vec4 size;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 more;

uniform mat4 toClip;
uniform vec3 right;
uniform vec3 up;

out vec3 place;
out vec4 surface;

void main()
{
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    vec2 side = corner - 0.5;
    // Size holds the quad's two half axes in the picture's plane, so that turned and drawn-out ones are all the same here.
    vec2 at = size.xy * side.x + size.zw * side.y;
    vec3 world = centre + right * at.x + up * at.y;
    place = vec3(corner, more.x);
    surface = vec4(tint.rgb * tint.rgb, tint.a);
    gl_Position = toClip * vec4(world, 1.0);
}
