#include "workshop/editor/list/EpisodeScriptValueField.h"

#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/WorkshopLimits.h"
#include "workshop/editor/common/EpisodeScriptMessageCalculator.h"

#include <fmt/format.h>

namespace Plumvine::Workshop
{

using Const::Workshop::Editor::MAX_MESSAGE_CHARACTER_COUNT;

TRELLIS_COMPONENT(EpisodeScriptValueField);

float ApplyLineRules(InputField& field, Object* owner)
{
    constexpr float sizePerLetterWidth = 1.14f;
    field.AddValidator(owner, EpisodeScriptMessageCalculator::OnValidateInput);
    auto& label = *field.TextComponent();
    auto const size = EpisodeScriptMessageCalculator::CalculateSize(label.Node().Size().X, sizePerLetterWidth);
    if (size.FontSize >= 1)
        label.SetFontSize(std::min(static_cast<float>(size.FontSize), label.FontSize()));
    return size.Width;
}

void EpisodeScriptValueField::OnCreated()
{
    m_inputField->TextShown.Connect(this,
        [this]
        {
            ShowCount();
            if (IsEditing())
                Typed();
        });
    m_inputField->EndEdit.Connect(this, [this](auto const&) { OnEndEdit(); });
    ShowCount();
}

void EpisodeScriptValueField::Start()
{
    ApplyLineRules(*m_inputField, this);
}

void EpisodeScriptValueField::SetText(int64_t orderId, std::string const& text, bool allowEmptyField)
{
    if (IsEditing() && orderId == m_orderId)
        return;
    m_inputField->Unfocus();
    m_orderId = orderId;
    m_allowEmptyField = allowEmptyField;

    // An imported line may be longer than the limit, and the field would cut it.
    m_inputField->SetCharacterLimit(std::max(MAX_MESSAGE_CHARACTER_COUNT, Utf16Length(text)));
    m_inputField->SetTextWithoutNotify(text);
    m_inputField->Placeholder()->SetEnabled(IsEmptyOrWhiteSpace(m_inputField->GetText()));
    m_cachedText = m_inputField->GetText();
}

void EpisodeScriptValueField::SetPlaceHolder(std::string_view richText)
{
    m_inputField->Placeholder()->SetText(richText);
}

bool EpisodeScriptValueField::IsEditing() const
{
    return m_inputField->IsFocused();
}

void EpisodeScriptValueField::Commit()
{
    auto const text = m_inputField->TextWithComposition();
    if ((m_allowEmptyField || !IsEmptyOrWhiteSpace(text)) && std::exchange(m_cachedText, text) != text)
        Edited(m_orderId, text);
}

void EpisodeScriptValueField::OnEndEdit()
{
    Commit();
    m_inputField->SetTextWithoutNotify(m_cachedText);
}

void EpisodeScriptValueField::ShowCount()
{
    auto const text = m_inputField->TextWithComposition();
    m_countText->SetText(fmt::format("{}/{}", IsEmptyOrWhiteSpace(text) ? 0 : Utf16Length(text), MAX_MESSAGE_CHARACTER_COUNT));
}

}
