vec3 throughHaze(vec3 light)
{
#ifdef HAZY
    float depth = 1.0 / gl_FragCoord.w;
    float share = clamp((depth - hazeRange.x) * hazeRange.y, 0.0, 1.0);
    return mix(light, haze, share * share);
#else
    return light;
#endif
}
