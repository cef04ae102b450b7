#include "Shared.glsl"

vec4 effect(vec2 uv)
{
    // Four by three cells cover the part of the picture that the reader sees.
    const vec2 cellSize = vec2(230.0, 174.0);
    const vec2 reach = vec2(58.0, 38.0);
    const float glowRadius = 22.0;

    Particle fly = particleAt(uv * pictureSize - vec2(120.0, 109.0), cellSize, reach + glowRadius);
    vec2 phase = fly.luck.zw * turn;
    vec2 pace = 0.25 + 0.25 * fly.luck.wx;
    vec2 offset = fly.offset + reach * (0.72 * sin(time * pace + phase) + 0.28 * sin(time * pace.yx * 2.7 + phase.yx));
    float pulse = 0.62 + 0.38 * sin(time * (1.3 + fly.luck.y) + phase.x * 5.0);

    float glow = spot(offset, glowRadius);
    vec4 lit = paint(picture(uv), vec3(0.72, 0.92, 0.3), 0.5 * glow * glow * pulse);
    return paint(lit, vec3(0.94, 1.0, 0.62), 1.6 * spot(offset, 5.0) * pulse);
}
