#include light.glsl
#include haze.glsl

in vec4 surface;
flat in float glow;
#ifdef LIT
in float towardsSun;
in vec3 ambient;
#endif
#ifdef TEXTURED
in vec3 place;
uniform sampler2DArray picture;
#endif

out vec4 colour;

#ifdef SHADED
in vec3 shadowPlace;
uniform sampler2DShadow shadows;
uniform vec2 shadowTexel;
uniform float shadowDepth;

float sunReaches()
{
    vec2 fromMiddle = abs(shadowPlace.xy - 0.5);
    float beyond = smoothstep(0.46, 0.5, max(fromMiddle.x, fromMiddle.y));

    // Each look-up already blends four texels; three of them make the edge soft.
    vec2 side = shadowTexel * 1.3;
    float reaches =
        texture(shadows, shadowPlace + vec3(-side.x, -side.y * 0.6, 0.0)) +
        texture(shadows, shadowPlace + vec3(side.x, -side.y * 0.6, 0.0)) +
        texture(shadows, shadowPlace + vec3(0.0, side.y, 0.0));
    return max(reaches * 0.333333, beyond);
}
#endif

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
    float sun = max(gl_FrontFacing ? towardsSun : -towardsSun, 0.0);
#ifdef SHADED
    sun *= 1.0 - shadowDepth * (1.0 - sunReaches());
#endif
    light *= sunLight * sun + ambient;
#endif
    light += glow;
#ifdef ADDED
    colour = vec4(toScreen(light) * own.a, own.a * 0.5);
#elif defined(SEE_THROUGH)
    colour = vec4(toScreen(throughHaze(light)) * own.a, own.a);
#else
    colour = vec4(toScreen(throughHaze(light)), 1.0);
#endif
}
