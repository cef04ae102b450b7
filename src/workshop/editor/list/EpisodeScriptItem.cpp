#include "workshop/editor/list/EpisodeScriptItem.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "workshop/editor/list/BackgroundWidget.h"
#include "workshop/editor/list/DialogWidget.h"
#include "workshop/editor/list/EpisodeScriptItemRightButton.h"
#include "workshop/editor/list/EpisodeScriptValueField.h"
#include "workshop/editor/list/IllustrationWidget.h"
#include "workshop/editor/script/LineNavigator.h"
#include "workshop/editor/script/ScriptStore.h"
#include "workshop/editor/script/WorkShopEpisodeScriptPresenter.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptEventSystemHandler);
TRELLIS_COMPONENT(EpisodeScriptItemRightButton);
TRELLIS_COMPONENT(EpisodeScriptItem);

namespace
{

constexpr float lineLiftSeconds = 0.35f;
constexpr float cursorLiftSeconds = 0.05f;
constexpr float never = std::numeric_limits<float>::infinity();

}

void EpisodeScriptItem::Bind(Ref<WorkShopEpisodeScriptPresenter> presenter, Callback<> onLongClick, Callback<int> onDelete)
{
    m_presenter = std::move(presenter);
    m_handler->LongPressed.Connect(this, std::move(onLongClick));
    for (auto const& button : m_pickButtons)
        button->OnClick(this, [this] { Run(m_presenter->Navigator().MoveToScreen(Index())); });
    for (auto const& button : m_settingButtons)
        button->OnClick(this, [this] { Run(m_presenter->Navigator().MoveToSettingScreen(Index())); });
    for (auto const& button : m_deleteButtons)
        button->OnClick(this, [this, onDelete] { onDelete(Index()); });
    m_textPrinterButton->OnClick(this, [this] { Run(m_presenter->Navigator().MoveToTextPrinterScreen(Index())); });
    m_copyButton->OnClick(this, [this] { Duplicate(); });
    Field().Edited.Connect(this, [this](int64_t orderId, auto const& text) { m_presenter->Document().SetText(orderId, text); });
    Field().Typed.Connect(this, [this] { m_presenter->Store().NoteChange(); });
}

void EpisodeScriptItem::UpdateUI(int index)
{
    auto const& document = m_presenter->Document();
    auto const& item = document.Items().at(index);
    m_orderId = item.OrderId();
    m_handler->LongClickTime = IsPinned(item) ? never : IsCursor(item) ? cursorLiftSeconds : lineLiftSeconds;
    for (auto const& button : m_deleteButtons)
        button->Node().SetActive(!IsPinned(item));

    std::visit([&](auto const& line) { Show(line, document.GetCheckHistory(index)); }, item.Line());
}

void EpisodeScriptItem::Show(DefaultScriptModel const&, ScriptHistory) const
{
    ShowWidget(*m_cursorWidget);
}

void EpisodeScriptItem::Show(BackgroundScriptModel const& line, ScriptHistory) const
{
    ShowWidget(m_bgWidget->Node());
    m_bgWidget->UpdateUI(line);
}

void EpisodeScriptItem::Show(IllustrationScriptModel const& line, ScriptHistory) const
{
    ShowWidget(m_illustrationWidget->Node());
    m_illustrationWidget->UpdateUI(line.Source, m_presenter->Assets());
}

void EpisodeScriptItem::Show(CharacterScriptModel const& line, ScriptHistory history) const
{
    ShowWidget(m_dialogWidget->Node());
    m_dialogWidget->UpdateUI(line, history, m_presenter->Assets());
}

void EpisodeScriptItem::Show(NarrationScriptModel const& line, ScriptHistory history) const
{
    ShowWidget(m_dialogWidget->Node());
    m_dialogWidget->UpdateUI(line, history);
}

void EpisodeScriptItem::Show(UnknownScriptModel const&, ScriptHistory) const
{
    ShowWidget(*m_unknownWidget);
}

void EpisodeScriptItem::ShowPlaceholder(float height)
{
    m_handler->LongClickTime = never;
    m_emptyWidget->ChangeHints([height](LayoutHints& hints) { hints.PreferredHeight = height; });
    ShowWidget(*m_emptyWidget);
}

// The wheel goes through a lifted row to the list.
void EpisodeScriptItem::SetLifted(bool isLifted)
{
    m_handler->IsLifted = isLifted;
    m_dragStateBackground->SetActive(isLifted && !m_cursorWidget->IsActive());
    Node().SetReceivesInput(!isLifted);
}

EpisodeScriptValueField& EpisodeScriptItem::Field() const
{
    return m_dialogWidget->Field();
}

int EpisodeScriptItem::Index() const
{
    return m_presenter->Document().IndexOf(m_orderId);
}

void EpisodeScriptItem::ShowWidget(SceneObject const& shown) const
{
    for (auto const& widget : m_handler->Node().Children())
        widget->SetActive(widget.get() == &shown);
}

void EpisodeScriptItem::Duplicate() const
{
    auto const index = Index();
    if (auto const* const line = m_presenter->Document().At(index))
        m_presenter->Insert(index + 1, *line);
}

}
