flat in vec3 lit;
#ifdef SOFT
in float opacity;
#else
flat in float opacity;
#endif

out vec4 result;

void main()
{
    result = vec4(lit, opacity);
}
