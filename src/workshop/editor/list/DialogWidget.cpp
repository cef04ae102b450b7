#include "workshop/editor/list/DialogWidget.h"

#include "core/App.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "ui/UIService.h"
#include "workshop/editor/common/EpisodeScriptItemPosition.h"
#include "workshop/editor/common/StageName.h"
#include "workshop/editor/list/CharacterPortrait.h"
#include "workshop/editor/list/EpisodeScriptItemRightButton.h"
#include "workshop/editor/list/EpisodeScriptValueField.h"
#include "workshop/editor/list/RowMarkup.h"
#include "workshop/editor/list/TextPrinterWidget.h"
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
    return StageName(key.value_or(""));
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

void DialogWidget::SubWidgetBase::SetActive(bool isActive) const
{
    for (auto const& object : InfoObjects)
        object->SetActive(isActive);
}

void DialogWidget::NarrationSubWidget::UpdateUI() const
{
    PortraitBackground->SetColour(StyleSheet::Colour(NORMAL_BG_COLOR));
}

void DialogWidget::CharacterSubWidget::UpdateUI(CharacterScriptModel const& line, EditorAssets const& assets) const
{
    auto const character = assets.Character(line.CharacterId);
    NameText->SetText(NameOf(character));
    DataCheckIcon->DataCheckManual(assets.LacksCharacter(line.CharacterId));
    PortraitImage->Show(character);
    PortraitImage->Node().SetOpacity(line.IsVisible ? 1 : hiddenOpacity);
    PortraitBackground->SetColour(StyleSheet::Colour(line.IsVisible ? NORMAL_BG_COLOR : HIDDEN_BG_COLOR));
    Pattern->SetActive(!line.IsVisible);
    PositionDots->SetActive(line.IsVisible);
    PositionDots->SetPosition(line.Position);

    auto const tables = App::Get<AppTableMgr>();
    auto const mood = TextOf(tables->AnimationFacialTable().GetLocalKey(line.FacialId)) + " "
        + TextOf(tables->AnimationMotionTable().GetLocalKey(line.MotionId));
    MotionText->SetText(line.IsVisible ? mood : UIService::GetString("WORKSHOP_TEXT_ACTOR_POSITION_HIDE"));
}

void DialogWidget::OnCreated()
{
    m_subWidgetSwitcher = ObjectSwitcher<SubWidgetBase>({&m_characterWidget, &m_narrationWidget}, static_cast<int>(DialogType::NARRATION));
}

void DialogWidget::UpdateUI(CharacterScriptModel const& line, ScriptHistory history, EditorAssets const& assets)
{
    ShowForm(DialogType::CHARACTER);
    m_characterWidget.UpdateUI(line, assets);
    m_valueField->SetText(line.OrderId, line.Text, true);
    m_valueField->SetPlaceHolder(PlaceHolderOf(line));
    SetTextPrinterWidget(history, EpisodeTextPrinterType::Dialogue, line.TextPrinterId);

    auto const tables = App::Get<AppTableMgr>();
    if (!m_settingsButton->DataCheck(tables->AnimationMotionTable(), line.MotionId)
        && !m_settingsButton->DataCheck(tables->AnimationFacialTable(), line.FacialId))
        m_settingsButton->DataCheck(tables->TextPrinterTable(), line.TextPrinterId);
}

void DialogWidget::UpdateUI(NarrationScriptModel const& line, ScriptHistory history)
{
    ShowForm(DialogType::NARRATION);
    m_narrationWidget.UpdateUI();
    m_valueField->SetText(line.OrderId, line.Text, false);
    m_valueField->SetPlaceHolder(UIService::GetString("WORKSHOP_TEXT_DIALOG_DESC"));
    SetTextPrinterWidget(history, EpisodeTextPrinterType::Narration, line.TextPrinterId);
    m_settingsButton->DataCheck(App::Get<AppTableMgr>()->TextPrinterTable(), line.TextPrinterId);
}

void DialogWidget::ShowForm(DialogType type)
{
    m_subWidgetSwitcher.SetActiveObjectIndex(static_cast<int>(type));
    m_messageText->SetColour(StyleSheet::Colour(type == DialogType::NARRATION ? "soft" : "white"));
}

// The box shows only where it differs from that of the last line of the same kind.
void DialogWidget::SetTextPrinterWidget(ScriptHistory history, EpisodeTextPrinterType type, int64_t textPrinterId)
{
    m_textPrinterWidget->Node().SetActive(!history.HasSamePrinter);
    if (history.HasSamePrinter)
        return;
    auto const row = App::Get<AppTableMgr>()->TextPrinterTable().Get(textPrinterId);
    auto const fits = row && row->textPrinterType == type;
    m_textPrinterWidget->SetWidget(fits ? std::optional(textPrinterId) : std::nullopt, history.BackgroundId, !row);
}

}
