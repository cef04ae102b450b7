#pragma once

namespace Trellis
{

struct Batch;
struct Effect;
class Surface;

// The program that paints every shape, with or without an effect. It lives and dies with its context.
class Shader
{
public:
    // Throws std::runtime_error with the compiler's message.
    explicit Shader(Effect const*);

    // Tells the context how a DrawVertex is laid out in the bound buffer.
    static void DescribeVertices();

    void Use(Batch const&, Surface const& target) const;

private:
    unsigned m_program = 0;
    int m_targetSize = -1;
    int m_up = -1;
    int m_clipBox = -1;
    int m_clipRadius = -1;
    int m_cutoff = -1;
    int m_time = -1;
};

}
