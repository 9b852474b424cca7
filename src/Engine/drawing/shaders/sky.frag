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
    colour = vec4(toScreen(light), 1.0);
}
