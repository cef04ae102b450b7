#include "Shared.glsl"

vec4 petals(vec4 ground, vec2 point, float spacing, float size, float speed)
{
    float sway = 16.0;
    Particle petal = particleAt(point - vec2(0.75, 1.0) * time * speed, vec2(spacing), vec2(size + sway));
    float phase = petal.luck.w * turn;
    vec2 offset = petal.offset + sway * sin(time * vec2(0.9, 0.6) + phase);

    float angle = phase + time * (petal.luck.z - 0.5) * 3.0;
    vec2 axis = vec2(cos(angle), sin(angle));
    vec2 own = vec2(dot(offset, axis), dot(offset, vec2(-axis.y, axis.x))) / size;

    // It narrows towards its stalk, has a notch in its tip, and gets slimmer while it turns its edge to the viewer.
    float width = (0.42 + 0.2 * sin(time * 1.7 + phase * 3.0)) * (1.0 + 0.35 * clamp(own.x, -1.0, 1.0));
    float body = 1.0 - smoothstep(0.86, 1.0, length(vec2(own.x, own.y / width)));
    float notch = smoothstep(-0.06, 0.06, own.x - 0.74 - 1.3 * abs(own.y));
    vec3 pink = mix(vec3(0.95, 0.55, 0.68), vec3(1.0, 0.83, 0.88), clamp(own.x * 0.5 + 0.5, 0.0, 1.0));
    return paint(ground, pink, 0.95 * body * (1.0 - notch));
}

vec4 effect(vec2 uv)
{
    vec2 point = uv * pictureSize;
    return petals(petals(picture(uv), point, 181.0, 7.5, 34.0), point, 263.0, 11.5, 52.0);
}
