#include light.glsl

in vec3 world;
in vec3 facing;
in vec3 shadowPlace;
in vec4 surface;
flat in float glow;
#ifdef TEXTURED
in vec3 place;
uniform sampler2DArray picture;
#endif
uniform sampler2DShadow shadows;
uniform vec2 shadowTexel;
uniform float shadowDepth;

out vec4 colour;

float sunReaches()
{
    // Each look-up already blends four texels; four of them make the edge soft.
    vec3 at = shadowPlace;
    vec3 fromMiddle = abs(at - 0.5);
    float beyond = smoothstep(0.46, 0.5, max(max(fromMiddle.x, fromMiddle.y), fromMiddle.z));
    vec2 side = shadowTexel * 0.9;
    float reaches = 0.25 * (
        texture(shadows, at + vec3(-side.x, -side.y * 0.4, 0.0)) +
        texture(shadows, at + vec3(side.x * 0.4, -side.y, 0.0)) +
        texture(shadows, at + vec3(side.x, side.y * 0.4, 0.0)) +
        texture(shadows, at + vec3(-side.x * 0.4, side.y, 0.0)));
    return max(reaches, beyond);
}

void main()
{
    vec4 own = surface;
#ifdef TEXTURED
    vec4 texel = texture(picture, place);
#ifdef SEE_THROUGH
    texel.rgb /= max(texel.a, 0.004);
#endif
    own *= vec4(texel.rgb * texel.rgb, texel.a);
#endif
    vec3 light = own.rgb;
#ifdef LIT
    vec3 normal = normalize(gl_FrontFacing ? facing : -facing);
    float slope = dot(normal, toSun);
    float sun = max(slope, 0.0);
    if (sun > 0.0)
        sun *= 1.0 - shadowDepth * (1.0 - sunReaches());
    float up = normal.y * 0.5 + 0.5;
    float rim = 1.0 - max(dot(normal, normalize(eye - world)), 0.0);
    light *= sunLight * sun + mix(groundLight, skyLight, up) * (1.0 + rim * rim * rim * up);
#endif
    light += glow;
#ifndef ADDED
    light = throughHaze(light, world);
#endif
#ifdef SEE_THROUGH
#ifdef ADDED
    colour = vec4(toScreen(light) * own.a, 0.0);
#else
    colour = vec4(toScreen(light) * own.a, own.a);
#endif
#else
    colour = vec4(toScreen(light), 1.0);
#endif
}
