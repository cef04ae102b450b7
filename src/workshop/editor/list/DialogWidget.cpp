#include "workshop/editor/list/DialogWidget.h"

#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "ui/UIService.h"
#include "workshop/editor/common/BackgroundPicture.h"
#include "workshop/editor/common/EpisodeScriptItemPosition.h"
#include "workshop/editor/list/CharacterPortrait.h"
#include "workshop/editor/list/EpisodeScriptValueField.h"
#include "workshop/editor/list/RowMarkup.h"
#include "workshop/editor/script/EditorAssets.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(DialogWidget);

namespace
{

constexpr std::string_view NORMAL_BG_COLOR = "panel";
constexpr std::string_view HIDDEN_BG_COLOR = "raised";
constexpr float hiddenOpacity = 0.5f;

std::string TextOf(std::optional<std::string> const& key)
{
    return key ? UIService::GetString(*key) : std::string();
}

std::string NameOf(Shared<CharacterModel> const& character)
{
    if (!character)
        return {};
    auto const name = EscapeRichText(character->Name);
    return IsEmptyOrWhiteSpace(character->Nickname) ? name : name + Coloured("(" + EscapeRichText(character->Nickname) + ")", "muted");
}

std::string PlaceHolderOf(CharacterScriptModel const& line)
{
    if (!line.IsVisible || (!line.IsSilent && IsEmptyOrWhiteSpace(line.Text)))
        return UIService::GetString("WORKSHOP_TEXT_DIALOG_DESC");
    return Coloured(UIService::GetString("WORKSHOP_TEXT_ACTOR_DIALOG_EMPTY"), "script-silent") + " "
        + UIService::GetString("WORKSHOP_TEXT_ACTOR_DIALOG_EMPTY_DESC");
}

}

void DialogWidget::UpdateUI(CharacterScriptModel const& line, ScriptHistory history, EditorAssets const& assets)
{
    ShowForm(DialogType::CHARACTER);
    ShowSpeaker(line, assets);
    m_valueField->SetText(line.OrderId, line.Text, true);
    m_valueField->SetPlaceHolder(PlaceHolderOf(line));
    SetTextPrinterWidget(history, EpisodeTextPrinterType::Dialogue, line.TextPrinterId);

    auto const tables = App::Get<AppTableMgr>();
    m_dataCheckIcon->DataCheckManual(!tables->AnimationMotionTable().HasIndex(line.MotionId)
        || !tables->AnimationFacialTable().HasIndex(line.FacialId) || !tables->TextPrinterTable().HasIndex(line.TextPrinterId));
}

void DialogWidget::UpdateUI(NarrationScriptModel const& line, ScriptHistory history)
{
    ShowForm(DialogType::NARRATION);
    m_characterWidget.PortraitBackground->SetColour(StyleSheet::Colour(NORMAL_BG_COLOR));
    m_valueField->SetText(line.OrderId, line.Text, false);
    m_valueField->SetPlaceHolder(UIService::GetString("WORKSHOP_TEXT_DIALOG_DESC"));
    SetTextPrinterWidget(history, EpisodeTextPrinterType::Narration, line.TextPrinterId);
    m_dataCheckIcon->DataCheckManual(!App::Get<AppTableMgr>()->TextPrinterTable().HasIndex(line.TextPrinterId));
}

void DialogWidget::ShowForm(DialogType type)
{
    auto const isNarration = type == DialogType::NARRATION;
    for (auto const& object : m_characterObjects)
        object->SetActive(!isNarration);
    for (auto const& object : m_narrationObjects)
        object->SetActive(isNarration);
    m_messageText->SetColour(StyleSheet::Colour(isNarration ? "soft" : "white"));
}

void DialogWidget::ShowSpeaker(CharacterScriptModel const& line, EditorAssets const& assets)
{
    auto const character = assets.Character(line.CharacterId);
    auto const& widget = m_characterWidget;
    widget.NameText->SetText(NameOf(character));
    widget.DataCheckIcon->DataCheckManual(assets.LacksCharacter(line.CharacterId));
    widget.PortraitImage->Show(character);
    widget.PortraitImage->Node().SetOpacity(line.IsVisible ? 1 : hiddenOpacity);
    widget.PortraitBackground->SetColour(StyleSheet::Colour(line.IsVisible ? NORMAL_BG_COLOR : HIDDEN_BG_COLOR));
    widget.Pattern->SetActive(!line.IsVisible);
    widget.PositionDots->SetActive(line.IsVisible);
    widget.PositionDots->SetPosition(line.Position);

    auto const tables = App::Get<AppTableMgr>();
    auto const mood = TextOf(tables->AnimationFacialTable().GetLocalKey(line.FacialId)) + " "
        + TextOf(tables->AnimationMotionTable().GetLocalKey(line.MotionId));
    widget.MotionText->SetText(line.IsVisible ? mood : UIService::GetString("WORKSHOP_TEXT_ACTOR_POSITION_HIDE"));
}

// The box shows only where it differs from that of the last line of the same kind.
void DialogWidget::SetTextPrinterWidget(ScriptHistory history, EpisodeTextPrinterType type, int64_t textPrinterId)
{
    auto const& widget = m_textPrinterWidget;
    widget.Widget->SetActive(!history.HasSamePrinter);
    m_printerLoad.SetPicture(widget.TextPrinterThumbnail, nullptr);
    if (history.HasSamePrinter)
        return;

    auto const& table = App::Get<AppTableMgr>()->TextPrinterTable();
    auto const row = table.Get(textPrinterId);
    auto const fits = row && row->textPrinterType == type;
    widget.DataCheckIcon->DataCheckManual(!row);
    widget.Name->SetText(fits ? TextOf(table.GetLocalKey(textPrinterId)) : std::string());
    widget.Background->SetBackground(history.BackgroundId);
    if (!fits)
        return;
    auto const printers = App::Get<Services::IImageProvider<int64_t>>(Const::ServiceTag::ImageProvider::EPISODE_TEXT_PRINTER);
    m_printerLoad.LoadPicture(
        widget.TextPrinterThumbnail, [=](CancellationToken token) { return printers->Fetch(textPrinterId, std::move(token)); });
}

}
