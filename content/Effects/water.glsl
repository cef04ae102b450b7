#include "Shared.glsl"

vec4 effect(vec2 uv)
{
    vec2 point = uv * pictureSize;
    vec2 wave = vec2(4.0 * sin(point.y * 0.028 + time * 1.4), 2.5 * sin(point.x * 0.019 + time * 1.1));
    vec4 colour = picture(clamp(uv + wave / pictureSize, 0.0, 1.0));

    // The bands fan out from a point far above the picture and fade with depth.
    float ray = (point.x - 460.0) / (point.y + 900.0);
    float bands = 0.6 * sin(ray * 21.0 + time * 0.35) + 0.4 * sin(ray * 37.0 - time * 0.23);
    return paint(colour, vec3(0.8, 0.96, 1.0), 0.24 * smoothstep(0.0, 1.0, bands) * (1.0 - uv.y));
}
