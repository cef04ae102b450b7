#include "Shared.glsl"

float specks(vec2 point, float spacing, float radius, float speed)
{
    float sway = 9.0;
    Particle speck = particleAt(point + vec2(-0.3, 1.0) * time * speed, vec2(spacing), vec2(radius + sway, radius));
    speck.offset.x += sway * sin(time * 0.4 + speck.luck.w * turn);
    float glint = 0.65 + 0.35 * sin(time * (0.6 + speck.luck.z) + speck.luck.x * 40.0);
    return 1.4 * spot(speck.offset, radius) * glint;
}

vec4 effect(vec2 uv)
{
    vec2 point = uv * pictureSize;

    // Dust shows where slanting shafts of light meet it.
    float light = smoothstep(-0.7, 0.8, sin((point.x + point.y * 0.55) * 0.011 + 1.0));
    float bright = (0.75 * specks(point, 43.0, 1.9, 6.0) + specks(point, 79.0, 3.0, 10.0)) * mix(0.3, 1.0, light);
    return paint(picture(uv), vec3(1.0, 0.97, 0.86), bright + 0.04 * light);
}
