#include "Shared.glsl"

float flakes(vec2 point, float spacing, float radius, float speed)
{
    float sway = spacing * 0.13;
    Particle flake = particleAt(point - vec2(0.1, 1.0) * time * speed, vec2(spacing), vec2(radius + sway, radius));
    flake.offset.x += sway * sin(time * (0.7 + 0.6 * flake.luck.z) + flake.luck.w * turn);
    return min(1.5 * spot(flake.offset, radius), 1.0);
}

vec4 effect(vec2 uv)
{
    vec2 point = uv * pictureSize;
    float white = 0.6 * flakes(point, 59.0, 2.8, 20.0) + 0.8 * flakes(point, 97.0, 4.6, 33.0) + 0.9 * flakes(point, 167.0, 7.5, 50.0);
    return paint(picture(uv), vec3(1.0), white);
}
