#include "workshop/novels/form/NovelEditInputContainer.h"

#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/ScrollView.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "screens/common/ComponentUtility.h"
#include "ui/UIService.h"

namespace Plumvine::Workshop
{

// A field with a counter. A text with a forbidden word is taken back when editing ends.
class TextFieldWidget final : public NovelEditInputContainer::WidgetBase
{
public:
    void Setup(NovelEditInputContainer::Field const&);
    void AddListener(Callback<std::string const&> onValueChanged);
    void UpdateWidget(std::string_view text) override;

private:
    void OnEndEdit(std::string const& text);

    Ref<InputField> m_inputField;
    Ref<Text> m_countText;
    Ref<SceneObject> m_clearButton;
    float m_multiLineHeight = 0;
    std::string m_cachedText; // The last one without a forbidden word.
    bool m_isUpdating = false;

    TRELLIS_DESCRIBE(TextFieldWidget, m_inputField, m_countText, m_clearButton, m_multiLineHeight);
};

// A button with one line of markup, which scrolls sideways and fades at an edge beyond which it goes on.
class ScrollRectWidget final : public NovelEditInputContainer::WidgetBase
{
public:
    void Setup(Callback<> onClick);
    void UpdateWidget(std::string_view text) override { m_text->SetText(text); }

private:
    void UpdateGradients();

    Ref<Button> m_button;
    Ref<ScrollView> m_scrollRect;
    Ref<Text> m_text;
    Ref<SceneObject> m_leftGradient;
    Ref<SceneObject> m_rightGradient;

    TRELLIS_DESCRIBE(ScrollRectWidget, m_button, m_scrollRect, m_text, m_leftGradient, m_rightGradient);
};

TRELLIS_COMPONENT(NovelEditInputContainer);
TRELLIS_COMPONENT(TextFieldWidget);
TRELLIS_COMPONENT(ScrollRectWidget);

std::optional<std::string> NovelEditInputContainer::ForbiddenWordMessage(std::string_view text)
{
    std::string keyword;
    if (!App::Get<AppTableMgr>()->ForbiddenKeywordTable().IsForbiddenWord(text, &keyword))
        return std::nullopt;
    return UIService::GetString("COMMON_TEXT_USE_FORBIDDEN", keyword);
}

void NovelEditInputContainer::OnCreated()
{
    m_objectSwitcher = ObjectSwitcher<WidgetBase>({m_textFieldWidget, m_scrollRectWidget});
}

void NovelEditInputContainer::Bind(std::string_view title, Field field)
{
    m_objectSwitcher.SetActiveObject(m_textFieldWidget);
    m_titleText->SetText(title);
    m_textFieldWidget->Setup(field);
    m_textFieldWidget->AddListener(std::move(field.OnValueChanged));
}

void NovelEditInputContainer::Bind(std::string_view title, Callback<> onClick)
{
    m_objectSwitcher.SetActiveObject(m_scrollRectWidget);
    m_titleText->SetText(title);
    m_scrollRectWidget->Setup(std::move(onClick));
}

void NovelEditInputContainer::UpdateContainer(std::string_view text)
{
    m_objectSwitcher.ActiveObject()->UpdateWidget(text);
}

void NovelEditInputContainer::WidgetBase::SetActive(bool enabled)
{
    Node().SetActive(enabled);
}

void TextFieldWidget::Setup(NovelEditInputContainer::Field const& field)
{
    m_cachedText = field.DefaultText;
    m_clearButton->SetActive(field.EnabledClearButton);
    m_inputField->Placeholder()->SetText(field.HolderText);
    m_inputField->SetCharacterLimit(field.CharacterLimit);
    if (field.EnabledMultiLine)
    {
        m_inputField->SetLineType(InputLineType::MultiLineNewline);
        Node().ChangeHints([this](LayoutHints& hints) { hints.PreferredHeight = m_multiLineHeight; });
    }
}

// The listener hears of a syllable that is still being composed, so that the form's button and warnings count it.
void TextFieldWidget::AddListener(Callback<std::string const&> onValueChanged)
{
    m_inputField->TextShown.Connect(this,
        [this, onValueChanged = std::move(onValueChanged)]
        {
            if (!m_isUpdating)
                onValueChanged(m_inputField->TextWithComposition());
        });
    m_inputField->EndEdit.Connect(this, [this](std::string const& text) { OnEndEdit(text); });
}

void TextFieldWidget::UpdateWidget(std::string_view text)
{
    auto const updating = Hold(m_isUpdating);
    if (text != m_inputField->TextWithComposition())
        m_inputField->SetTextWithoutNotify(text);
    m_countText->SetText(Screens::ComponentUtility::GetString_CountMax(Utf16Length(text), m_inputField->CharacterLimit()));
}

void TextFieldWidget::OnEndEdit(std::string const& text)
{
    if (auto message = NovelEditInputContainer::ForbiddenWordMessage(text))
    {
        m_inputField->SetText(m_cachedText);
        UIService::Instance()->ShowToast(std::move(*message));
    }
    else
    {
        m_cachedText = text;
    }
}

void ScrollRectWidget::Setup(Callback<> onClick)
{
    m_button->SetOnClick(this, std::move(onClick));
    m_scrollRect->PositionChanged.Connect(this, [this](double) { UpdateGradients(); });
}

void ScrollRectWidget::UpdateGradients()
{
    m_leftGradient->SetOpacity(m_scrollRect->Position() >= 1 ? 1 : 0);
    m_rightGradient->SetOpacity(m_scrollRect->DistanceToEnd() >= 1 ? 1 : 0);
}

}
