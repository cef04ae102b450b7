#pragma once

#include "core/Namespaces.h"
#include "core/ObjectSwitcher.h"
#include "engine/base/Color.h"
#include "player/printers/SkinData.h"

#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Episode
{

// The root of a printer's template. One variant shows at a time but all type every line, so a switch in mid-line loses nothing.
class TextPrinterSkin : public Component
{
public:
    void Setup(Engine const&);

    // A name that no variant has hides them all, and then reads as empty.
    std::string CurrentSkin() const;
    void SetCurrentSkin(std::string_view name);

    bool IsAutoplayVisible() const { return m_autoPlay; }
    void SetAutoplayVisible(bool);

    void SetVisibility(bool);

    Task<> PrintAsync(std::string const& text, CancellationToken const&);
    void DimBackground() const;

protected:
    std::vector<Ref<SkinData>> const& SkinDatas() const { return m_skinDatas; }
    Ref<SkinData> ActiveSkinData() const { return m_skinDataSwitcher.ActiveObject(); }

private:
    void OnCreated() override;

    std::vector<Ref<SkinData>> m_skinDatas;

    ObjectSwitcher<SkinData> m_skinDataSwitcher;
    bool m_autoPlay = false;

    TRELLIS_DESCRIBE(TextPrinterSkin, m_skinDatas)
};

class DialogueTextPrinterSkin final : public TextPrinterSkin
{
public:
    void SetSpeakerName(std::string_view text, std::optional<Color> colour = {}, std::optional<Color> backgroundColour = {});
    void Print(std::string_view text);
};

class NarrationTextPrinterSkin final : public TextPrinterSkin
{
public:
    void Print(std::string_view text, Color);
};

}
