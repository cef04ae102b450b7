#include "app/services/images/PhotoLibrary.h"

#include "engine/storage/Files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

namespace Plumvine::Services
{

TEST(PhotoLibrary, ReadsNeitherEndlessNorHugeFiles)
{
    auto const folder = Paths::Data();
    Files::Write(folder / "huge.png", Bitmap({5000, 10}, Color::White()).EncodePng());
    EXPECT_EQ(PhotoLibrary::Load(folder / "huge.png").value().Size(), (PixelSize{4096, 8}));

    resize_file(folder / "huge.png", uintmax_t{200} << 20);
    ASSERT_EQ(mkfifo((folder / "pipe.png").c_str(), 0600), 0);
    for (auto const& path : {folder / "huge.png", folder / "pipe.png", folder, Path("/dev/zero")})
        EXPECT_FALSE(PhotoLibrary::Load(path)) << path;
}

}
