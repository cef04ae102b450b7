// Lengths count pixels of a background picture, downwards from its upper left corner.
const vec2 pictureSize = vec2(1160.0, 740.0);
const float turn = 6.2831853;

// Four numbers from 0 to 1 that stay the same for a cell.
vec4 chance(vec2 cell)
{
    vec4 mixed = fract(cell.xyxy * vec4(0.1031, 0.1030, 0.0973, 0.1099));
    mixed += dot(mixed, mixed.wzxy + 33.33);
    return fract((mixed.xxyz + mixed.yzzw) * mixed.zywx);
}

// A smooth, irregular course between -1 and 1.
float waver(float x)
{
    return mix(chance(vec2(floor(x), 7.0)).x, chance(vec2(floor(x) + 1.0, 7.0)).x, smoothstep(0.0, 1.0, fract(x))) * 2.0 - 1.0;
}

// Particles live one to a cell of a moving grid, so a pixel looks at one of them for each layer, however many there are. The margin
// must hold the particle with all its swaying.
struct Particle
{
    vec2 offset; // From the particle to the pixel.
    vec4 luck;
};

Particle particleAt(vec2 point, vec2 cellSize, vec2 margin)
{
    vec2 cell = floor(point / cellSize);
    vec4 luck = chance(cell + cellSize);
    return Particle(point - cell * cellSize - mix(margin, cellSize - margin, luck.xy), luck);
}

// 1 in the middle, fading to 0 at the radius.
float spot(vec2 offset, float radius)
{
    float rest = max(1.0 - dot(offset, offset) / (radius * radius), 0.0);
    return rest * rest;
}

vec4 paint(vec4 ground, vec3 colour, float opacity)
{
    return mix(ground, vec4(colour, 1.0), clamp(opacity, 0.0, 1.0));
}
