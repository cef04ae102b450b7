/*
 * Plays through the dialogs for choosing files, from the typed path to the result of the task.
 * Answer and Press work on the popup that was opened last, so the dialogs have to be served in the
 * order in which they appear. Pick writes a photo, starts the picker and stops once the crop
 * screen is shown. The test then leaves that screen with or without a region and awaits the
 * outcome.
 */
#include "workshop/pictures/PhotoPicker.h"

#include "app/services/images/FileImageProvider.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/RawImage.h"
#include "engine/drawing/Texture.h"
#include "engine/storage/Files.h"
#include "tests/engine/support/Frames.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/UIPopup.h"
#include "ui/UIScene.h"
#include "ui/dialogs/NoticePopup.h"
#include "workshop/editor/settings/CharacterPositionSelectScreenParameter.h"
#include "workshop/pictures/FilePicker.h"

namespace Plumvine::Workshop
{

using namespace Trellis::Testing;

namespace
{

class FilePicking : public UI::Testing::UIFixture
{
protected:
    void Answer(Path const& file) const
    {
        // The popup opens with the frames that follow the call, so they have to pass before its
        // field can be found.
        StepFrames(2);
        auto const field = m_service->Popups().back()->Node().FindDown<InputField>();
        field->SetText(file.string());
        field->Submitted(field->GetText());
    }

    void Press(std::string_view name) const
    {
        for (auto const& button : m_service->Popups().back()->Node().FindAllDown<Button>())
        {
            // A click can close the popup and take later buttons of the list with it, hence the
            // check of the pointer.
            if (button && button->Node().Name() == name)
                button->Click();
        }
        StepFrames(2);
    }

    // Ends on the crop screen.
    Task<std::optional<CroppedPhoto>> Pick(Bitmap const& photo) const
    {
        // The path is the same for every photo, so a second pick meets a changed file under a
        // known name.
        Files::Write(m_photoFile, photo.EncodePng());
        if (!m_service->CurrentScene())
            m_service->ShowSceneUI<CharacterPositionSelectScreen>();
        auto const opener = m_service->CurrentScene();
        auto picked = PhotoPicker::PickAsync(m_service, m_files, {100, 100}, {});
        Answer(m_photoFile);
        StepUntil([&] { return m_service->CurrentScene() != opener; });
        return picked;
    }

    Path m_photoFile = Paths::Data() / "photo.png";
    Owned<Services::FileImageProvider> m_files = Make<Services::FileImageProvider>(50);
};

}

TEST_F(FilePicking, SavesOverAFileOnlyWithConsent)
{
    auto const folder = Paths::Data();
    Files::WriteText(folder / "sheet.xlsx", "");
    auto chosen = FilePicker::SaveAsync(m_service, {"Sheets", {"xlsx"}}, "sheet.xlsx", {});
    // Neither a missing folder nor a path that is no ordinary file is accepted, and the dialog
    // goes on asking.
    for (auto const& path : {folder / "missing/sheet.xlsx", Path("/dev/null")})
    {
        Answer(path);
        StepFrames(2);
        ASSERT_FALSE(chosen.IsDone()) << path;
    }
    for (auto const* const button : {"cancelBtn", "confirmBtn"})
    {
        ASSERT_FALSE(chosen.IsDone());
        // A folder as the answer stands for the proposed name within it. That file exists, so
        // consent is asked for: cancelling leads back to the dialog, and confirming ends it.
        Answer(folder);
        Press(button);
    }
    EXPECT_EQ(Await(std::move(chosen)), folder / "sheet.xlsx");
}

// The crop screen sees a smaller copy of so large a photo.
TEST_F(FilePicking, CutsTheChosenRegionOutOfTheWholePhoto)
{
    Bitmap photo({4096, 80}, Color::Black());
    // The white line lies in the bottom row, so it shows from which end the height is counted.
    for (int x = 2000; x < 2080; ++x)
        photo.SetPixel(x, 79, Color::White());
    auto picked = Pick(photo);
    m_service->CurrentScene()->Leave(CropRegion{{20, 20}, {1000, 0}});
    auto const pixels = Await(std::move(picked)).value().Picture->ReadPixels();
    // The copy is half as large, so 20 by 20 at x = 1000 becomes 40 by 40 at x = 2000. The region
    // counts its height from the bottom and the bitmap from the top: 80 - 40 - 0 gives 40.
    EXPECT_EQ(pixels, photo.Cropped({2000, 40}, {40, 40}));
}

TEST_F(FilePicking, ShowsAChangedFileAsItIsNowAndTellsOfOneThatVanishes)
{
    auto const shown = [this] { return m_service->CurrentScene()->Node().FindDown<RawImage>()->GetTexture(); };
    auto cancelled = Pick(Bitmap({30, 30}, Color::Black()));
    auto const first = shown();
    // Leaving without a region cancels the pick, which must also release the texture that was
    // shown.
    m_service->CurrentScene()->Leave();
    EXPECT_FALSE(Await(std::move(cancelled)));
    EXPECT_FALSE(IsAlive(first));

    auto picked = Pick(Bitmap({50, 50}, Color::White()));
    // 50 and not 30: the picture of the earlier file must not be reused for the same path.
    EXPECT_EQ(shown()->Width(), 50);
    // The region is cut from the file and not from the picture on the screen, so the pick fails
    // once the file is gone, and a notice says so.
    Files::Remove(m_photoFile);
    m_service->CurrentScene()->Leave(CropRegion{{20, 20}, {}});
    EXPECT_FALSE(Await(std::move(picked)));
    EXPECT_TRUE(m_service->Popups().back().As<NoticePopup>());
}

}
