flat in vec4 lit;
#ifdef SOFT
in float opacity;
#endif

out vec4 result;

void main()
{
    result = lit;
#ifdef SOFT
    result.a *= opacity;
#endif
}
