#include "workshop/novels/form/NovelEditorView.h"

#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/enums/CategoryExtension.h"
#include "foundation/settings/WorkshopLimits.h"
#include "screens/account/menu/EventNotificationToggleItem.h"
#include "screens/common/Coloured.h"
#include "ui/UIService.h"
#include "ui/controls/AlertMessageContainer.h"
#include "workshop/novels/covers/CoverPictures.h"
#include "workshop/novels/form/NovelEditInputContainer.h"

#include <fmt/ranges.h>

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(NovelEditorView);

namespace
{

using Const::Workshop::Novel::MAX_SYNOPSIS_CHARACTER_COUNT;
using Const::Workshop::Novel::MAX_TITLE_CHARACTER_COUNT;
using Screens::Coloured;

constexpr std::string_view KEY_COMMON_ERROR_WORD_LIMIT_GUIDE = "COMMON_ERROR_WORD_LIMIT_GUIDE";

std::string OptionalLabel(std::string_view key)
{
    return fmt::format("{} {}", UIService::GetString(key), Coloured(UIService::GetString("COMMON_TEXT_SELECTIVE"), "muted"));
}

std::string CategoryLine(Category category)
{
    if (category == Category::None)
        return Coloured(UIService::GetString("WORKSHOP_TEXT_CATEGORY_DESC"), "line");
    return Coloured("/", "accent") + UIService::GetString(CategoryExtension::LocalKey(category));
}

std::string HashtagLine(std::vector<std::string> const& tags)
{
    auto line = tags.empty() ? Coloured(UIService::GetString("WORKSHOP_TEXT_TAG_DESC"), "line") : std::string();
    for (auto const& tag : tags)
        line += Coloured("/", "line") + EscapeRichText(tag) + " ";
    return line;
}

std::string SaveGuide(std::vector<std::string_view> const& missingKeys)
{
    std::vector<std::string> names;
    names.reserve(missingKeys.size());
    for (auto const key : missingKeys)
        names.push_back(UIService::GetString(key));
    return names.empty() ? std::string() : UIService::GetString("WORKSHOP_TEXT_SAVE_GUIDE", fmt::to_string(fmt::join(names, ", ")));
}

}

void NovelEditorView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& novel = ParameterAs<NovelEditorViewParameter>().NovelBase;
    m_presenter = MakePresenter<NovelEditorPresenter>(
        &Service(), App::Get<Services::WorkshopService>(), App::Get<Services::AccountService>(), novel);
    BindRows(novel);
    m_coverGuideText->SetText(SaveGuide({"WORKSHOP_TEXT_SAVE_GUIDE_COVER"}));
    m_coverButton->SetOnClick(this, [this] { Run(m_presenter->OnClickCover()); });
    m_presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });
}

void NovelEditorView::BindRows(NovelEditorViewParameter::NovelState const& novel)
{
    m_titleContainer->Bind(GetString("WORKSHOP_TEXT_TITLE"),
        {
            .EnabledClearButton = true,
            .HolderText = GetString("WORKSHOP_TEXT_TITLE_DESC"),
            .CharacterLimit = MAX_TITLE_CHARACTER_COUNT,
            .OnValueChanged = {this, [this](auto const& text) { OnTitleChanged(text); }},
            .DefaultText = novel.Title,
        });
    m_synopsisContainer->Bind(OptionalLabel("WORKSHOP_TEXT_SYNOPSIS"),
        {
            .EnabledMultiLine = true,
            .HolderText = GetString("WORKSHOP_TEXT_SYNOPSIS_DESC"),
            .CharacterLimit = MAX_SYNOPSIS_CHARACTER_COUNT,
            .OnValueChanged = {this, [this](auto const& text) { m_presenter->SetSynopsis(text); }},
            .DefaultText = novel.Synopsis,
        });
    m_categoryContainer->Bind(GetString("WORKSHOP_TEXT_CATEGORY"), {this, [this] { Run(m_presenter->OnClickCategory()); }});
    m_hashtagContainer->Bind(OptionalLabel("WORKSHOP_TEXT_TAG"), {this, [this] { Run(m_presenter->OnClickTagField()); }});
    m_isAdultContentContainer->OnSetup(Screens::EventNotificationToggleItemParameter{
        {.TitleLocalKey = "WORKSHOP_TEXT_ADULT"}, {this, [this](auto&) { m_presenter->OnClickAdultContent(); }}});
}

void NovelEditorView::OnTitleChanged(std::string const& title)
{
    m_presenter->SetTitle(title);
    if (auto const message = NovelEditInputContainer::ForbiddenWordMessage(title))
        m_alertMessageBottom->UpdateMessage(*message);
}

void NovelEditorView::Alert(std::string const& message)
{
    m_alertMessageTop->UpdateMessage(message, false);
}

void NovelEditorView::Render(NovelEditorState const& state)
{
    Alert(SaveGuide(state.Missing()));
    m_titleContainer->UpdateContainer(state.Title);
    m_synopsisContainer->UpdateContainer(state.Synopsis);
    auto const isFull
        = Utf16Length(state.Title) >= MAX_TITLE_CHARACTER_COUNT || Utf16Length(state.Synopsis) >= MAX_SYNOPSIS_CHARACTER_COUNT;
    m_alertMessageBottom->UpdateMessage(isFull ? GetString(KEY_COMMON_ERROR_WORD_LIMIT_GUIDE) : std::string());
    m_categoryContainer->UpdateContainer(CategoryLine(state.Category));
    m_hashtagContainer->UpdateContainer(HashtagLine(state.Hashtags));
    m_isAdultContentContainer->SetOn(state.IsAdultContent);
    RenderCover(state.Cover);
}

void NovelEditorView::RenderCover(SelectableCover const& cover)
{
    if (m_shownCover == cover)
        return;
    m_shownCover = cover;
    m_coverGuideText->Node().SetActive(cover.As<EmptyCover>() != nullptr);
    m_coverLoad.LoadPicture(
        m_coverImage, [cover](CancellationToken token) { return CoverPictures::OfApp().FetchTexture(cover, std::move(token)); });
}

}
