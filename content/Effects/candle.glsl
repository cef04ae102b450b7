#include "Shared.glsl"

vec4 effect(vec2 uv)
{
    float flicker = 0.06 * (0.6 * waver(time * 3.1) + 0.4 * waver(time * 9.7));
    vec4 colour = picture(uv);
    vec3 flame = vec3(1.03, 0.97, 0.88) + flicker * vec3(1.3, 1.0, 0.4);
    return vec4(min(colour.rgb * flame, colour.a), colour.a);
}
