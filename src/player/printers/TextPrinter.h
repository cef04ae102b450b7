/*
 * Declares the common printer and its two concrete kinds. Dialogue stores a speaker's name and
 * overrides PrintAsync to hand it to the skin before the common printing; narration uses the
 * common behaviour unchanged.
 */
#pragma once

#include "engine/objects/Component.h"
#include "player/printers/ITextPrinter.h"

namespace Plumvine::Episode
{

class StageTemplate;
class TextPrinterSkin;

// What dialogue and narration share. With an id below 1 a printer shows nothing and its lines end at once.
class TextPrinter : public Component, public ITextPrinter, public ISkippingTextPrinterFeature, public IAutoPlayIndicatorTextPrinterFeature
{
public:
    void Teardown() override;

    bool IsVisible() const override { return m_isVisible; }
    Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) override;

    std::string Skin() const override;
    void SetSkin(std::string const&) override;

    bool IsAutoPlayIndicatorVisible() const override;
    void SetAutoPlayIndicatorVisible(bool) override;

    Task<> PrintAsync(std::string text, CancellationToken) override;
    void SkipLine(std::string const&) override;
    void EndSkipping() override;

protected:
    TextPrinter() = default;

    // Empty before set-up has finished, after teardown and for an id below 1, so derived printers
    // must test it.
    Ref<TextPrinterSkin> const& Item() const { return m_textPrinterItem; }

private:
    Task<> OnSetupAsync(Ref<Engine>) override;
    // Teardown can therefore run a second time, when it finds both fields already empty.
    void OnDestroyed() override { Teardown(); }

    Owned<StageTemplate> m_template;
    Ref<TextPrinterSkin> m_textPrinterItem;
    // Each skipped line overwrites the one before, and EndSkipping empties it.
    std::string m_skippedText;
    bool m_isVisible = false;
};

class DialogueTextPrinter final : public TextPrinter, public INameTextPrinterFeature
{
public:
    // The name shows with the next line.
    std::string GetText() const override { return m_speakerName; }
    void SetText(std::string const& name) override { m_speakerName = name; }

    // EndSkipping reaches this override too, so the line shown after a replay carries the current
    // name.
    Task<> PrintAsync(std::string text, CancellationToken) override;

private:
    std::string m_speakerName;
};

class NarrationTextPrinter final : public TextPrinter
{
};

}
