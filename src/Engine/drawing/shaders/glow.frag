// Particles and ribbons: unlit. ADDED ones cover what is behind them by half: light that is
// only added turns white on a bright day.
#include light.glsl
#include haze.glsl

in vec3 place;
in vec4 surface;
#ifdef TEXTURED
uniform sampler2DArray picture;
#endif
out vec4 colour;

void main()
{
    vec4 own = surface;
#ifdef TEXTURED
    vec4 texel = texture(picture, place);
    own *= vec4(texel.a > 0.0 ? texel.rgb / texel.a : vec3(0.0), texel.a);
#else
#ifdef ROUND
    float edge = length(place.xy - 0.5) * 2.0;
    own.a *= smoothstep(1.0, 0.25, edge);
#else
    own.a *= smoothstep(0.0, 0.3, place.y) * smoothstep(1.0, 0.7, place.y);
#endif
#endif
#ifdef ADDED
    colour = vec4(toScreen(own.rgb) * own.a, own.a * 0.5);
#else
    colour = vec4(toScreen(throughHaze(own.rgb)) * own.a, own.a);
#endif
}
