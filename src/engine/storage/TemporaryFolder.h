#pragma once

#include "engine/storage/Paths.h"

namespace Trellis
{

// A new, empty folder for tests and tools. It is removed, with all that it holds, at the end of this object.
class TemporaryFolder
{
public:
    TemporaryFolder();
    TemporaryFolder(TemporaryFolder const&) = delete;
    TemporaryFolder& operator=(TemporaryFolder const&) = delete;
    ~TemporaryFolder();

    Path const& Root() const { return m_root; }
    Path operator/(Path const& name) const { return m_root / name; }

private:
    Path m_root;
};

}
