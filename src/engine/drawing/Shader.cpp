/*
 * Builds a GL program from a fixed vertex shader and a fragment shader with a slot for an effect,
 * and sets its uniforms for a batch. The look of a box travels in its vertices, so boxes of
 * different styles can share a batch; clip, cutoff and clock are uniforms, and therefore hold for
 * a whole batch. The attribute locations in the vertex shader, the calls in DescribeVertices and
 * the member order of DrawVertex must change together.
 */
#include "engine/drawing/Shader.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Surface.h"
#include "engine/tasks/Frame.h"

#include <GLES3/gl3.h>

#include <array>
#include <cmath>
#include <stdexcept>

namespace Trellis
{

namespace
{

// Pixels become clip coordinates from -1 to 1: x 50 on a target 200 wide gives -0.5. The #version
// line must come first in the source, so nothing may stand before it in the string.
constexpr auto vertexSource = R"(#version 300 es
layout(location = 0) in vec4 aPositionAndUv;
layout(location = 1) in vec4 aFill;
layout(location = 2) in vec4 aOutline;
layout(location = 3) in vec4 aBox;
layout(location = 4) in vec4 aRadius;
layout(location = 5) in vec3 aStyle;
uniform vec2 uTargetSize;
uniform float uUp;
out vec4 vUvAndPoint;
out vec4 vFill;
flat out vec4 vOutline;
flat out vec2 vHalfSize;
flat out vec4 vRadius;
flat out vec3 vStyle;

void main()
{
    gl_Position = vec4((aPositionAndUv.xy / uTargetSize * 2.0 - 1.0) * vec2(1.0, uUp), 0.0, 1.0);
    vUvAndPoint = vec4(aPositionAndUv.zw, aBox.xy);
    vFill = aFill;
    vOutline = aOutline;
    vHalfSize = aBox.zw;
    vRadius = aRadius;
    vStyle = aStyle;
}
)";

// The effect's source follows this head, so it can call picture() and read time; the #line makes
// compiler messages count from its own first line. In picture(), a vStyle.z of 0 gives the plain
// fill and 1 the texture times the fill.
constexpr auto fragmentHead = R"(#version 300 es
precision highp float;
in vec4 vUvAndPoint;
in vec4 vFill;
flat in vec4 vOutline;
flat in vec2 vHalfSize;
flat in vec4 vRadius;
flat in vec3 vStyle;
uniform sampler2D uPicture;
uniform vec4 uClipBox;
uniform vec4 uClipRadius;
uniform float uCutoff;
uniform float time;
out vec4 oColour;

vec4 picture(vec2 uv)
{
    return mix(vec4(1.0), texture(uPicture, uv), vStyle.z) * vFill;
}
#line 1
)";

constexpr auto noEffect = "vec4 effect(vec2 uv) { return picture(uv); }";

// The distance is negative inside the box: with half size 10 by 10 and no radius, the point (9, 0)
// gives -1. Cover falls from 1 to 0 between -0.5 and 0.5, which smooths the edge. An outline of
// width 2 is full at -1, half at -2 and gone at -3. Colours are premultiplied, so the outline goes
// over the effect by adding. A discarded pixel leaves the stencil untouched, which a merely
// transparent one would not.
constexpr auto fragmentTail = R"(
float distanceToRoundBox(vec2 point, vec2 halfSize, vec4 radii)
{
    vec2 side = point.y > 0.0 ? radii.xy : radii.wz;
    float radius = point.x > 0.0 ? side.y : side.x;
    vec2 beyond = abs(point) - halfSize + radius;
    return min(max(beyond.x, beyond.y), 0.0) + length(max(beyond, 0.0)) - radius;
}

void main()
{
    float edge = distanceToRoundBox(vUvAndPoint.zw, vHalfSize, vRadius);
    float cover = vStyle.y > 0.0 ? 1.0 - smoothstep(-vStyle.y, vStyle.y, edge) : clamp(0.5 - edge, 0.0, 1.0);
    if (uClipBox.z > 0.0)
        cover *= clamp(0.5 - distanceToRoundBox(gl_FragCoord.xy - uClipBox.xy, uClipBox.zw, uClipRadius), 0.0, 1.0);

    vec4 outline = vOutline * clamp(0.5 + edge + vStyle.x, 0.0, 1.0);
    oColour = (outline + effect(vUvAndPoint.xy) * (1.0 - outline.a)) * cover;
    if (oColour.a < uCutoff)
        discard;
}
)";

void Attach(GLuint program, GLenum kind, std::initializer_list<char const*> sources)
{
    auto const shader = glCreateShader(kind);
    glShaderSource(shader, static_cast<GLsizei>(sources.size()), sources.begin(), nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    std::array<char, 1024> message{};
    glGetShaderInfoLog(shader, message.size(), nullptr, message.data());
    glAttachShader(program, shader);
    // GL keeps the shader for as long as it is attached to the program.
    glDeleteShader(shader);
    if (!isCompiled)
        throw std::runtime_error(message.data());
}

// Pixels fainter than this leave the stencil alone.
float CutoffFor(StencilTest::Action action)
{
    // Keep discards nothing, as no alpha lies below 0. With 0.5, an alpha of 0.4 is discarded and
    // 0.6 passes.
    switch (action)
    {
    case StencilTest::Action::Keep: return 0;
    case StencilTest::Action::Mark: return 0.004f;
    default: return 0.5f;
    }
}

}

Shader::Shader(Effect const* effect)
    : m_program(glCreateProgram())
{
    Attach(m_program, GL_VERTEX_SHADER, {vertexSource});
    Attach(m_program, GL_FRAGMENT_SHADER, {fragmentHead, effect ? effect->Source.c_str() : noEffect, fragmentTail});
    glLinkProgram(m_program);
    GLint isLinked = 0;
    glGetProgramiv(m_program, GL_LINK_STATUS, &isLinked);
    if (!isLinked)
    {
        std::array<char, 1024> message{};
        glGetProgramInfoLog(m_program, message.size(), nullptr, message.data());
        throw std::runtime_error(message.data());
    }
    // A uniform that the linker dropped, such as time without an effect, gets -1, which glUniform
    // ignores.
    m_targetSize = glGetUniformLocation(m_program, "uTargetSize");
    m_up = glGetUniformLocation(m_program, "uUp");
    m_clipBox = glGetUniformLocation(m_program, "uClipBox");
    m_clipRadius = glGetUniformLocation(m_program, "uClipRadius");
    m_cutoff = glGetUniformLocation(m_program, "uCutoff");
    m_time = glGetUniformLocation(m_program, "time");
}

void Shader::DescribeVertices()
{
    GLuint location = 0;
    auto const add = [&](GLint count, GLenum type, size_t offset)
    {
        glEnableVertexAttribArray(location);
        // Bytes are normalised, so 255 arrives as 1. The offset counts from the start of the
        // buffer bound at this moment.
        glVertexAttribPointer(location++, count, type, type == GL_UNSIGNED_BYTE, sizeof(DrawVertex), reinterpret_cast<void const*>(offset));
    };
    // One call may span neighbouring members: four floats from Position take in the texture
    // coordinates too.
    add(4, GL_FLOAT, offsetof(DrawVertex, Position));
    add(4, GL_UNSIGNED_BYTE, offsetof(DrawVertex, Fill));
    add(4, GL_UNSIGNED_BYTE, offsetof(DrawVertex, Outline));
    add(4, GL_FLOAT, offsetof(DrawVertex, FromCentre));
    add(4, GL_FLOAT, offsetof(DrawVertex, Radius));
    add(3, GL_FLOAT, offsetof(DrawVertex, OutlineWidth));
}

void Shader::Use(Batch const& batch, Surface const& target) const
{
    auto const size = target.Size().ToVec2();
    auto const box = target.Place(batch.Clip.RoundBox);
    auto const [topLeft, topRight, bottomRight, bottomLeft] = batch.Clip.Radius;
    glUseProgram(m_program);
    glUniform2f(m_targetSize, size.X, size.Y);
    glUniform1f(m_up, target.IsUpsideDown() ? -1 : 1);
    // Centre and half size, as the shader expects. A box of no width gives z 0, which turns the
    // round clip off.
    glUniform4f(m_clipBox, box.Center().X, box.Center().Y, box.Width / 2, box.Height / 2);
    // Upside down, the bottom corners lie where y is greater, so they take the places of the top
    // ones.
    if (target.IsUpsideDown())
        glUniform4f(m_clipRadius, bottomLeft, bottomRight, topRight, topLeft);
    else
        glUniform4f(m_clipRadius, topLeft, topRight, bottomRight, bottomLeft);
    glUniform1f(m_cutoff, CutoffFor(batch.Stencil.OnPass));
    if (!batch.PixelEffect)
        return;

    // The clock starts over every hour, before a float becomes too coarse for smooth motion.
    glUniform1f(m_time, static_cast<float>(std::fmod(Time::Elapsed(), 3600.0)));
}

}
