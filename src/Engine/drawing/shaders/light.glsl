// Light is added up in linear colours, which are the squares of those on the screen.
uniform vec3 eye;
uniform vec3 toSun;
uniform vec3 sunLight;
uniform vec3 skyLight;
uniform vec3 groundLight;
uniform vec3 haze;
uniform vec2 hazeRange;

vec3 toScreen(vec3 light)
{
    // Bright spots bend towards white instead of breaking off.
    return sqrt(light / (0.72 + 0.35 * light));
}

vec3 throughHaze(vec3 light, vec3 point)
{
    float share = clamp((distance(point, eye) - hazeRange.x) * hazeRange.y, 0.0, 1.0);
    return mix(light, haze, share * share);
}
