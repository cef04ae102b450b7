#include "Shared.glsl"

vec4 effect(vec2 uv)
{
    vec4 colour = picture(uv);
    float grey = dot(colour.rgb, vec3(0.299, 0.587, 0.114));
    vec3 faded = min(mix(vec3(grey), colour.rgb, 0.5) * vec3(0.97, 0.9, 0.8) + vec3(0.06, 0.04, 0.02) * colour.a, colour.a);

    // The reader sees only the middle 920 by 518 of the picture, so the white must come in from there.
    vec2 away = (uv - 0.5) * pictureSize / vec2(490.0, 285.0);
    away *= away;
    float edge = smoothstep(0.35, 1.35, length(away));
    return paint(vec4(faded, colour.a), vec3(1.0, 0.99, 0.96), 0.9 * edge);
}
