flat in vec4 lit;
#ifdef LIT
in float clouded;
#endif
#ifdef SOFT
in float opacity;
#endif
#ifdef SHADOWED
flat in vec3 dark;
in vec3 inSun;
uniform sampler2D sunMap;

// How much of the sun comes here: the share of the pixels around that it sees.
float sunlight()
{
    if (any(greaterThan(abs(inSun - 0.5), vec3(0.5)))) return 1.0;
    vec2 at = inSun.xy * vec2(textureSize(sunMap, 0)) - 0.5;
    ivec2 first = ivec2(floor(at));
    vec2 part = fract(at);
    // What lies flat on the ground throws no shadow.
    float depth = inSun.z - 0.0028, light = 0.0;
    for (int x = -BLUR; x <= BLUR + 1; x++)
    {
        float wide = x == -BLUR ? 1.0 - part.x : x == BLUR + 1 ? part.x : 1.0;
        for (int y = -BLUR; y <= BLUR + 1; y++)
        {
            float high = y == -BLUR ? 1.0 - part.y : y == BLUR + 1 ? part.y : 1.0;
            light += wide * high * step(depth, texelFetch(sunMap, first + ivec2(x, y), 0).r);
        }
    }
    return light / float((2 * BLUR + 1) * (2 * BLUR + 1));
}
#endif

#ifdef GLEAMS
in float stripe;
#endif

out vec4 result;

void main()
{
    result = lit;
#ifdef SOFT
    result.a *= opacity;
#endif
#ifdef SHADOWED
    // What is turned away from the sun is dark already.
    if (dark != lit.rgb) result.rgb = mix(dark, lit.rgb, sunlight());
#endif
#ifdef LIT
    // Shadows of clouds drift over everything.
    result.rgb *= mix(vec3(1.0), vec3(0.80, 0.86, 0.95), clouded);
#endif
#ifdef GLEAMS
    // A broad stripe and a narrow one behind it, with hard edges like everything else.
    float across = fract(stripe);
    if (across < 0.035 || across > 0.048 && across < 0.06) result.rgb = mix(result.rgb, vec3(1.0, 0.97, 0.85), 0.65);
#endif
}
