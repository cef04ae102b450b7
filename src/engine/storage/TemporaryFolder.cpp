#include "engine/storage/TemporaryFolder.h"

#include "engine/storage/Files.h"

#include <cstdlib>

namespace Trellis
{

TemporaryFolder::TemporaryFolder()
{
    auto name = (std::filesystem::temp_directory_path() / "plumvine-XXXXXX").string();
    if (!mkdtemp(name.data()))
        throw FileError("cannot make the folder " + name);
    m_root = name;
}

TemporaryFolder::~TemporaryFolder()
{
    std::error_code ignored;
    std::filesystem::remove_all(m_root, ignored);
}

}
