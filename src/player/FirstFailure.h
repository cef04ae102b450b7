#pragma once

#include <exception>

namespace Plumvine::Episode
{

// For a teardown, in which a step that fails must not keep the later ones from running.
class FirstFailure
{
public:
    template<class Step>
    void Attempt(Step step)
    {
        try
        {
            step();
        }
        catch (...)
        {
            if (!m_failure)
                m_failure = std::current_exception();
        }
    }

    void ThrowIfAny() const
    {
        if (m_failure)
            std::rethrow_exception(m_failure);
    }

private:
    std::exception_ptr m_failure;
};

}
