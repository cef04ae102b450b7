#include "workshop/editor/script/LineNavigator.h"

#include "app/services/DyeingService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/text/Utf16.h"
#include "foundation/tables/AppTableMgr.h"
#include "screens/common/LocalTextProvider.h"
#include "screens/reading/viewer/EpisodePlayerUtility.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "workshop/characters/library/CharacterManagementScreenParameter.h"
#include "workshop/editor/pickers/EpisodeScriptBgSelectParameter.h"
#include "workshop/editor/pickers/EpisodeScriptIllustrationSelectParameter.h"
#include "workshop/editor/pickers/EpisodeScriptTextPrinterSelectScreenParameter.h"
#include "workshop/editor/pickers/EpisodeTitleSelectScreenParameter.h"
#include "workshop/editor/preview/PreviewScreenParameter.h"
#include "workshop/editor/script/EditorAssets.h"
#include "workshop/editor/script/EpisodeTitle.h"
#include "workshop/editor/script/ScriptDocument.h"
#include "workshop/editor/script/WorkShopEpisodeScriptPresenter.h"
#include "workshop/editor/settings/BackgroundSettingsScreenParameter.h"
#include "workshop/editor/settings/DialogSettingsScreenParameter.h"

namespace Plumvine::Workshop
{

IEpisodeScriptModel WithSpeaker(IEpisodeScriptModel const& dialogue, int64_t characterId, CharacterPosition position)
{
    auto const text = dialogue.AsDialogue().value().Text;
    auto const* const spoken = dialogue.As<CharacterScriptModel>();
    auto line = spoken
        ? *spoken
        : CharacterScriptModel{
              .ScriptId = dialogue.ScriptId(), .OrderId = dialogue.OrderId(), .IsSilent = IsEmptyOrWhiteSpace(text), .Text = text};
    line.CharacterId = characterId;
    line.Position = position;
    return line;
}

IEpisodeScriptModel AsNarration(IEpisodeScriptModel const& dialogue)
{
    auto const* const spoken = dialogue.As<CharacterScriptModel>();
    return spoken ? NarrationScriptModel{.ScriptId = spoken->ScriptId, .OrderId = spoken->OrderId, .Text = spoken->Text} : dialogue;
}

LineNavigator::LineNavigator(Ref<WorkShopEpisodeScriptPresenter> presenter)
    : m_presenter(std::move(presenter))
{
}

template<class Line>
void LineNavigator::Edit(int64_t orderId, auto change) const
{
    auto& document = m_presenter->Document();
    auto const* const item = document.At(document.IndexOf(orderId));
    if (!item || !item->As<Line>())
        return;
    auto line = *item->As<Line>();
    change(line);
    document.Update(std::move(line));
}

Task<> LineNavigator::MoveToScreen(int index)
{
    if (auto const* const item = m_presenter->Document().At(index))
        co_await std::visit([this](auto const& line) { return Pick(line); }, item->Line());
}

Task<> LineNavigator::MoveToSettingScreen(int index)
{
    if (auto const* const item = m_presenter->Document().At(index))
        co_await std::visit([this, index](auto const& line) { return SetUp(line, index); }, item->Line());
}

Task<> LineNavigator::MoveToTextPrinterScreen(int index)
{
    auto const* const item = m_presenter->Document().At(index);
    auto const dialogue = item ? item->AsDialogue() : std::nullopt;
    if (!dialogue)
        co_return;
    auto const orderId = item->OrderId();
    auto const printerId = co_await m_presenter->Service().ShowSceneUI<EpisodeScriptTextPrinterSelectScreen, int64_t>({
        .TextPrinterType = item->As<NarrationScriptModel>() ? EpisodeTextPrinterType::Narration : EpisodeTextPrinterType::Dialogue,
        .TextPrinterId = dialogue->TextPrinterId,
        .CurrentBackgroundId = m_presenter->Document().GetCurrentBackgroundId(index),
    });
    if (!printerId)
        co_return;
    auto const setPrinter = [&](auto& line) { line.TextPrinterId = *printerId; };
    Edit<CharacterScriptModel>(orderId, setPrinter);
    Edit<NarrationScriptModel>(orderId, setPrinter);
}

Task<> LineNavigator::MoveToTitleScreen()
{
    auto const titleId = co_await m_presenter->Service().ShowSceneUI<EpisodeTitleSelectScreen, int>({
        .TitleId = m_presenter->Title().Title()->TransitionId,
        .NovelTitle = m_presenter->NovelTitle(),
        .EpisodeTitle = m_presenter->Title().Heading(),
        .FirstBackgroundId = m_presenter->Document().GetCurrentBackgroundId(0),
    });
    if (titleId)
        m_presenter->Title().SetTransitionId(*titleId);
}

void LineNavigator::Preview(bool playFromCursorPosition, bool onlySingleCut) const
{
    auto const tables = App::Get<AppTableMgr>();
    std::vector<std::optional<Episode::IEpisodeScript>> scripts;
    int aboveCursor = 0;
    for (auto const& item : m_presenter->Document().Items())
    {
        if (IsCursor(item))
            aboveCursor = static_cast<int>(scripts.size());
        else if (auto script = Screens::EpisodePlayerUtility::Convert(item, tables->AnimationMotionTable(), tables->AnimationFacialTable()))
            scripts.push_back(std::move(script));
    }
    if (scripts.empty())
        return;
    auto const start = playFromCursorPosition ? std::min(aboveCursor, static_cast<int>(scripts.size()) - 1) : 0;
    if (onlySingleCut)
        scripts.resize(start + 1);

    auto const& assets = m_presenter->Assets();
    auto const& title = m_presenter->Title();
    m_presenter->Service().ShowSceneUI<PreviewScreen>({
        .Title = title.Heading(),
        .Registries = Screens::EpisodePlayerUtility::BuildRegistries(
            *tables, *App::Get<Services::DyeingService>(), assets.Characters(), assets.Illustrations()),
        .EpisodeScriptProvider = {title.Title()->TransitionId, m_presenter->NovelTitle(), title.Heading(), std::move(scripts)},
        .StartPosition = start,
    });
}

Task<SceneResult<std::optional<int64_t>>> LineNavigator::PickSpeaker(int64_t selectedCharacterId) const
{
    return m_presenter->Service().ShowSceneUI<CharacterManagementScreen, std::optional<int64_t>>({
        .LocalTextProvider = std::make_shared<Screens::CustomizingLocalTextProvider>(),
        .DeleteCharacterHandler = m_presenter->DeleteCharacterHandler(),
        .HasNarrationItem = true,
        .NovelId = m_presenter->NovelId(),
        .EpisodeId = m_presenter->EpisodeId(),
        .SelectedCharacterId = selectedCharacterId,
    });
}

// Whoever missed a picture of theirs would upload it again, so a press that comes before the list waits for it.
Task<SceneResult<IllustrationSource>> LineNavigator::PickIllustration(IllustrationSource selected)
{
    auto& service = m_presenter->Service();
    if (auto& assets = m_presenter->Assets(); !assets.HasIllustrations())
    {
        if (m_isAwaitingIllustrations)
            co_return SceneOutcome::NotOpened;
        auto const awaiting = Hold(m_isAwaitingIllustrations);
        auto const editor = service.CurrentScene();
        co_await editor->ShowBusy(assets.FetchIllustrations(m_presenter->DestroyToken()));
        if (service.CurrentScene() != editor)
            co_return SceneOutcome::NotOpened;
    }
    co_return co_await service.ShowSceneUI<EpisodeScriptIllustrationSelectScreen, IllustrationSource>({
        .UsedIllustrationHandler = m_presenter,
        .UserIllustModels = m_presenter->Illustrations(),
        .NovelId = m_presenter->NovelId(),
        .EpisodeId = m_presenter->EpisodeId(),
        .Illustration = selected,
    });
}

Task<> LineNavigator::Pick(BackgroundScriptModel shown)
{
    auto const id
        = co_await m_presenter->Service().ShowSceneUI<EpisodeScriptBGSelectScreen, int>({.CurrentBackgroundId = shown.BackgroundId});
    if (id)
        Edit<BackgroundScriptModel>(shown.OrderId, [&](auto& line) { line.BackgroundId = *id; });
}

Task<> LineNavigator::Pick(IllustrationScriptModel shown)
{
    if (auto const source = co_await PickIllustration(shown.Source))
        Edit<IllustrationScriptModel>(shown.OrderId, [&](auto& line) { line.Source = *source; });
}

Task<> LineNavigator::MoveCharacterSelectScreen(IEpisodeScriptModel shown)
{
    auto const* const spoken = shown.As<CharacterScriptModel>();
    auto const choice = co_await PickSpeaker(spoken ? spoken->CharacterId : 0);
    if (!choice)
        co_return;
    auto& document = m_presenter->Document();
    auto const* const line = document.At(document.IndexOf(shown.OrderId()));
    if (!line)
        co_return;

    // Whoever only looks at the speakers leaves with the same one, or with none when the list lacks it.
    auto const* const speaking = line->As<CharacterScriptModel>();
    auto const former = speaking ? speaking->CharacterId : 0;
    auto const id = choice->value_or(m_presenter->Assets().Character(former) ? 0 : former);
    if (id == former)
        co_return;
    if (id > 0)
    {
        m_characterPositionMgr.SetPositionAuto(id);
        document.Update(WithSpeaker(*line, id, m_characterPositionMgr.GetPosition(id)));
    }
    else
    {
        document.Update(AsNarration(*line));
    }
}

Task<> LineNavigator::SetUp(BackgroundScriptModel shown, int)
{
    auto const settings = co_await m_presenter->Service().ShowSceneUI<BackgroundSettingsScreen, BackgroundSettings>({
        .BackgroundId = shown.BackgroundId,
        .Settings = {shown.KeepCharacter, shown.IsTransition, shown.BgmId, shown.EffectId},
    });
    if (!settings)
        co_return;
    Edit<BackgroundScriptModel>(shown.OrderId,
        [&](auto& line)
        {
            line.KeepCharacter = settings->KeepCharacter;
            line.IsTransition = settings->IsTransition;
            line.BgmId = settings->BgmId;
            line.EffectId = settings->EffectId;
        });
}

Task<> LineNavigator::SetUp(CharacterScriptModel shown, int index)
{
    auto const settings = co_await m_presenter->Service().ShowSceneUI<DialogSettingsScreen, DialogSettings>({
        .CharacterModel = m_presenter->Assets().Character(shown.CharacterId),
        .CurrentBackgroundId = m_presenter->Document().GetCurrentBackgroundId(index),
        .Settings = {shown.IsSilent, shown.IsVisible, shown.Position, shown.MotionId, shown.FacialId, shown.TextPrinterId},
    });
    if (!settings)
        co_return;
    if (settings->Position != shown.Position)
        m_characterPositionMgr.SetPositionManual(shown.CharacterId, settings->Position);
    Edit<CharacterScriptModel>(shown.OrderId,
        [&](auto& line)
        {
            line.IsSilent = settings->IsSilent;
            line.IsVisible = settings->IsVisible;
            line.Position = settings->Position;
            line.MotionId = settings->MotionId;
            line.FacialId = settings->FacialId;
            line.TextPrinterId = settings->TextPrinterId;
            if (line.IsSilent)
                line.Text.clear();
        });
}

}
