#include "Shared.glsl"

const float lean = 0.14;

float streaks(vec2 point, float spacing, float speed, float halfLength, float halfWidth)
{
    point.x += point.y * lean;
    float lane = chance(vec2(floor(point.x / spacing), spacing)).x;
    point.y -= time * speed * (0.85 + 0.3 * lane) + lane * 900.0;
    Particle drop = particleAt(point, vec2(spacing, halfLength * 9.0), vec2(2.0, halfLength));
    float across = 1.0 - smoothstep(halfWidth - 0.5, halfWidth + 0.5, abs(drop.offset.x));
    float along = 1.0 - smoothstep(0.4, 1.0, abs(drop.offset.y) / halfLength);
    return across * along;
}

vec4 effect(vec2 uv)
{
    vec2 point = uv * pictureSize;
    float wet = max(streaks(point, 17.0, 1150.0, 34.0, 0.9), 0.7 * streaks(point, 9.0, 800.0, 20.0, 0.55));
    return paint(picture(uv), vec3(1.0), 0.25 * wet);
}
