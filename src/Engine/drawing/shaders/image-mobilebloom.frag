// Bright spots shine into their surroundings: step 0 picks them out of the picture, 1 and 2 blur them down and across, and
// 3 adds them. _Parameter holds the blur's width, the strength (z) and how much of the brightness does not count (w).
in vec2 place;
uniform sampler2DArray picture;
uniform sampler2DArray _Bloom;
uniform vec2 texel;
uniform vec4 _Parameter;
uniform vec4 _ColorMix;
out vec4 colour;

vec3 at(vec2 steps)
{
    return texture(picture, vec3(place + steps * texel, 0.0)).rgb;
}

void main()
{
#if defined(STEP_0)
    vec3 mean = (at(vec2(-1.0, -1.0)) + at(vec2(1.0, -1.0)) + at(vec2(-1.0, 1.0)) + at(vec2(1.0, 1.0))) * 0.25;
    colour = vec4(max(mean - _Parameter.w, 0.0) * _Parameter.z * _ColorMix.rgb, 1.0);
#elif defined(STEP_1) || defined(STEP_2)
#ifdef STEP_1
    vec2 way = vec2(0.0, _Parameter.x);
#else
    vec2 way = vec2(_Parameter.x, 0.0);
#endif
    vec3 sum = at(vec2(0.0)) * 0.324;
    sum += (at(way) + at(-way)) * 0.232;
    sum += (at(way * 2.0) + at(-way * 2.0)) * 0.0855;
    sum += (at(way * 3.0) + at(-way * 3.0)) * 0.0205;
    colour = vec4(sum, 1.0);
#else
    // What is bright already can't be washed out.
    vec3 own = at(vec2(0.0));
    colour = vec4(own + texture(_Bloom, vec3(place, 0.0)).rgb * (1.0 - own * 0.5), 1.0);
#endif
}
