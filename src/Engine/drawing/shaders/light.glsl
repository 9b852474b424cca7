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
#ifdef LIT
    // Bright spots bend towards white instead of breaking off.
    vec3 bent = light * (0.72 + 0.35 * light) + 1e-6;
    return light * inversesqrt(bent);
#else
    return sqrt(light);
#endif
}

