// Meshes, many of one kind at a time. SKINNED ones stand where their bones are; with ONE_BONE each vertex follows a single one.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 coordinate;
layout(location = 3) in vec4 colour;
layout(location = 4) in uvec4 bones;
layout(location = 5) in vec4 weights;
layout(location = 6) in vec4 worldX;
layout(location = 7) in vec4 worldY;
layout(location = 8) in vec4 worldZ;
layout(location = 9) in vec4 textureFit;
layout(location = 10) in vec4 tint;
layout(location = 11) in vec4 more;

uniform mat4 toClip;
uniform samplerBuffer palette;

#ifndef DEPTH_ONLY
#include light.glsl
uniform mat4 toShadow;
uniform float shadowBias;
out vec4 surface;
flat out float glow;
#ifdef LIT
out float towardsSun;
out vec3 ambient;
#endif
#ifdef SHADED
out vec3 shadowPlace;
#endif
#ifdef TEXTURED
out vec3 place;
#endif
#endif

void main()
{
    vec4 x = worldX;
    vec4 y = worldY;
    vec4 z = worldZ;
#ifdef SKINNED
    int first = int(more.y);
    int bone = (first + int(bones.x)) * 3;
    x = texelFetch(palette, bone);
    y = texelFetch(palette, bone + 1);
    z = texelFetch(palette, bone + 2);
#ifndef ONE_BONE
    x *= weights.x;
    y *= weights.x;
    z *= weights.x;
    for (int i = 1; i < 4; i++)
    {
        bone = (first + int(bones[i])) * 3;
        x += texelFetch(palette, bone) * weights[i];
        y += texelFetch(palette, bone + 1) * weights[i];
        z += texelFetch(palette, bone + 2) * weights[i];
    }
#endif
#endif
    vec4 local = vec4(position, 1.0);
    vec3 point = vec3(dot(x, local), dot(y, local), dot(z, local));
    gl_Position = toClip * vec4(point, 1.0);

#ifndef DEPTH_ONLY
#ifdef LIT
    vec3 facing = normalize(vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal)));
    towardsSun = dot(facing, toSun);
    float up = facing.y * 0.5 + 0.5;
    ambient = mix(groundLight, skyLight, up);
#ifdef SKINNED
    // Bodies have a bright edge, which sets them off from the ground.
    float rim = 1.0 - max(dot(facing, normalize(eye - point)), 0.0);
    ambient *= 1.0 + 1.5 * rim * rim * rim * up;
#endif
#ifdef SHADED
    // A little above the surface, so that it does not shade itself.
    shadowPlace = (toShadow * vec4(point + facing * shadowBias, 1.0)).xyz;
#endif
#endif
    vec4 mixed = colour * tint;
    surface = vec4(mixed.rgb * mixed.rgb, mixed.a);
    glow = more.z;
#ifdef TEXTURED
    place = vec3(coordinate * textureFit.xy + textureFit.zw, more.x);
#endif
#endif
}
