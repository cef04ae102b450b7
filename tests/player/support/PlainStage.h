#pragma once

#include "player/printers/ITextPrinter.h"
#include "tests/player/support/TestStage.h"

#include <string>
#include <vector>

namespace Plumvine::Testing
{

// Has no look, takes a fixed time for a line, and remembers what it typed.
class NotingPrinter final : public Object,
                            public Episode::ITextPrinter,
                            public Episode::INameTextPrinterFeature,
                            public Episode::IAutoPlayIndicatorTextPrinterFeature
{
public:
    static constexpr double secondsPerLine = 0.5;

    bool IsVisible() const override { return m_isVisible; }
    Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) override;
    std::string Skin() const override { return m_skin; }
    void SetSkin(std::string const& skin) override { m_skin = skin; }
    Task<> PrintAsync(std::string text, CancellationToken) override;
    std::string GetText() const override { return m_name; }
    void SetText(std::string const& name) override { m_name = name; }
    bool IsAutoPlayIndicatorVisible() const override { return m_isIndicatorVisible; }
    void SetAutoPlayIndicatorVisible(bool isVisible) override { m_isIndicatorVisible = isVisible; }

    std::vector<std::string> Typed;

private:
    bool m_isVisible = false;
    bool m_isIndicatorVisible = false;
    std::string m_skin;
    std::string m_name;
};

// A stage of things that load quickly.
class PlainStage : public TestStage
{
public:
    static constexpr int64_t redRoom = 1, blueRoom = 2;
    static constexpr int silence = 0, dayMusic = 1, nightMusic = 2;
    static constexpr int64_t dialogueBox = 1, narrationBox = 2;
    static constexpr int64_t ann = 1, ben = 2, cid = 3, dot = 4;
    static constexpr char const* smallPicture = "Illustrations/warm-cup_Thumbnail";

    // With the effects 0 (none) and 1, and the illustrations 1 and 2.
    static Episode::StageRegistries Registries();

    explicit PlainStage(Episode::StageRegistries const& registries = Registries())
        : TestStage(registries)
    {
    }

    NotingPrinter& Printer(int64_t id) const;

    // The name of the clip, or nothing.
    std::string Music() const;

    // In the order in which they last spoke.
    std::vector<int64_t> VisibleCharacters() const;
};

Episode::CharacterEpisodeScript Says(int64_t character, std::optional<CharacterPosition>, std::string text = "Hello.");
Episode::NarrationEpisodeScript Narration(std::string text);
Episode::IllustrationEpisodeScript Picture(int64_t id, ImageSourceType = ImageSourceType::Template);

}
