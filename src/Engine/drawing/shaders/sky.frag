#include light.glsl

in vec3 direction;
uniform vec3 zenith;
out vec4 colour;

void main()
{
    vec3 way = normalize(direction);
    float height = clamp(way.y, 0.0, 1.0);
    vec3 light = mix(haze, zenith, 1.0 - pow(1.0 - height, 3.0));
    float towardsSun = max(dot(way, toSun), 0.0);
    light += sunLight * (pow(towardsSun, 32.0) * 0.25 + smoothstep(0.9993, 0.9997, towardsSun) * 2.0);

    // A little noise hides the steps between the few blues of a screen.
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    colour = vec4(toScreen(light) + (noise - 0.5) / 255.0, 1.0);
}
