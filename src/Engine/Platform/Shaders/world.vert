layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 colour;
// Where the instance stands. Its last row is free for the tint.
layout(location = 3) in mat4 place;

uniform mat4 toScreen;
uniform vec3 eye, sun, sky, haze;
uniform float fog, cloud, wind, shadows;

#ifdef WATER
// How far the patterns on the water have moved. They begin anew after 200 pi, which factors of whole hundredths hide.
uniform vec2 texture1, texture2, bumpMap1, bumpMap2, distortionMap;
#endif
#ifdef GLEAMS
uniform vec2 gleam;
out float stripe;
#endif

// A triangle takes the colour of its last corner, light and fog included.
flat out vec4 lit;
#ifdef LIT
// How much of a cloud's shadow lies there. With one shade for a triangle it got an edge wherever those of many lie in one line.
out float clouded;
#endif
#ifdef SOFT
out float opacity;
#endif
#ifdef SHADOWED
uniform mat4 fromSun;
uniform float strength;
flat out vec3 dark;
out vec3 inSun;
#endif

void main()
{
    vec3 p = mat3(place) * position;
#ifdef SOFT
    // A shadow leans away from the light; what has no foot stays as it is.
    vec2 away = -sun.xz / max(length(sun.xz), 1e-4);
    vec2 fromFoot = (mat3(place) * vec3(normal.x, 0.0, normal.z)).xz;
    p.xz += away * max(dot(fromFoot, away), 0.0) * 0.45;
    float tinted = max(normal.y, 0.0);
#else
    float tinted = step(0.5, colour.a), loose = colour.a * 255.0 - 128.0 * tinted;
#ifndef WATER
    // Cloth flaps a little; two flags side by side don't do so together. What is hardly loose is a tree: gusts go slowly through a wood.
    if (loose > 0.5)
    {
        bool isTree = loose < 26.0;
        float phase = isTree ? 0.5 * wind - dot(place[3].xz + p.xz, vec2(0.9, 0.5)) : wind + 5.0 * (place[3].x - place[3].z) - 0.012 * loose;
        p += vec3(0.7, 0.3, -0.7) * (sin(phase) + 0.3 * sin(3.0 * phase)) * loose * (isTree ? 0.0009 : 0.00044) * length(place[1].xyz);
    }
#endif
#endif
#ifdef GLEAMS
    stripe = 0.25 * (p.x + p.y) - gleam.x - gleam.y;
#endif
    p += place[3].xyz;
#ifdef WATER
    // Long waves lift all pieces alike, else one would cut through another.
    vec2 swell1 = p.xz + bumpMap1, swell2 = p.xz + bumpMap2;
    p.y += 0.007 * (sin(dot(swell1, vec2(0.25, 0.17))) + sin(dot(swell2, vec2(-0.13, 0.29))));
    // What is loose is surf: it runs up the beach and back, and is brightest on its way up.
    float run = dot(p.xz, vec2(1.1, 0.7)) + dot(distortionMap, vec2(1.0));
    p.y += loose / 127.0 * 0.03 * (0.5 + 0.5 * sin(run));
#endif
    gl_Position = toScreen * vec4(p, 1.0);
#ifdef DEPTH
    lit = vec4(1.0);
    return;
#endif

    vec3 base = colour.rgb * mix(vec3(1.0), vec3(place[0][3], place[1][3], place[2][3]), tinted);
    lit.a = place[3][3];
#ifdef WATER
    vec2 light1 = p.xz + texture1, light2 = p.xz + texture2;
    float ripple = sin(dot(light1, vec2(1.7, 0.9))) * sin(dot(light2, vec2(-0.6, 2.1)));
    base *= 1.0 + 0.04 * ripple;
#endif
#ifdef SOFT
    opacity = normal.y < 0.0 ? min(colour.a * shadows, 1.0) : colour.a;
#endif

#ifdef LIT
    clouded = smoothstep(0.1, 0.7, sin(p.x * 0.42 + p.z * 0.16 + cloud) * sin(p.z * 0.50 - p.x * 0.13 + 1.9));

    // Cool light from the sky, warm light from the sun. A level face keeps its colour.
#ifdef SOFT
    vec3 up = vec3(0.0, 1.0, 0.0);
#else
    vec3 up = normalize(mat3(place) * normal);
#endif
    vec3 shade = base * (vec3(0.50, 0.50, 0.66) + vec3(0.12, 0.10, 0.06) * up.y), shine = base * vec3(0.60, 0.56, 0.39) * max(dot(up, sun), 0.0);
    lit.rgb = shade + shine;

    float far = distance(p, eye) / fog;
    float veil = smoothstep(0.42, 1.0, far);
    clouded *= 1.0 - veil;
    vec3 air = mix(haze, sky, smoothstep(0.5, 0.85, far));
    lit.rgb = mix(lit.rgb, air, veil);
#ifdef SHADOWED
    dark = mix(shade + shine * (1.0 - strength), air, veil);
    inSun = (fromSun * vec4(p, 1.0)).xyz * 0.5 + 0.5;
#endif
#ifdef SOFT
    opacity *= 1.0 - veil;
#endif
#else
    lit.rgb = base;
#endif
}
