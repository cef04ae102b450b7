#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BackgroundTable.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "player/stage/DefaultCharacter.h"
#include "screens/reading/viewer/EpisodePlayerUtility.h"
#include "workshop/editor/common/BackgroundPicture.h"
#include "workshop/editor/pickers/EpisodeScriptGridScrollAdapter.h"
#include "workshop/editor/pickers/EpisodeScriptTextPrinterSelectScreenParameter.h"
#include "workshop/editor/pickers/ExampleScene.h"
#include "workshop/editor/pickers/PickerChoices.h"
#include "workshop/editor/pickers/SimpleEpisodePlayerView.h"
#include "workshop/editor/pickers/WorkshopEditorGridTypeScreen.h"

namespace Plumvine::Workshop
{

using namespace Episode;

using TextPrinterScrollItemModel = EpisodeScriptGridItemModel;
using TextPrinterGridScrollItemHolder = ScriptGridItemViewsHolder;
using EpisodeScriptTextPrinterSelectScreenPresenter = WorkshopEditorGridTypeScreenPresenter;

class EpisodeScriptTextPrinterItemGridScrollAdapter final : public EpisodeScriptGridScrollAdapter
{
    void UpdateItem(TextPrinterGridScrollItemHolder& cell, TextPrinterScrollItemModel const& model) override
    {
        auto const thumbnails = App::Get<Services::IImageProvider<int64_t>>(Const::ServiceTag::ImageProvider::EPISODE_TEXT_PRINTER);
        cell.Background().SetBackground(model.BackgroundId);
        cell.LoadThumbnail([thumbnails, id = model.Id](CancellationToken token) { return thumbnails->Fetch(id, std::move(token)); });
    }
};

class EpisodeScriptTextPrinterSelectScreen final : public WorkshopEditorGridTypeScreen
{
public:
    void OnSetup(UIParameter const&) override;

private:
    static constexpr int64_t exampleSpeakerId = 1;

    void SelectItem(int64_t id) override;
    void Answer(int64_t id) override { Leave(id); }
    IEpisodeScriptProvider ExampleIn(int64_t printerId) const;

    Ref<SimpleEpisodePlayerView> m_simpleEpisodePlayer;
    BackgroundEpisodeScript m_backgroundScript;

    TRELLIS_DESCRIBE(EpisodeScriptTextPrinterSelectScreen, m_simpleEpisodePlayer)
};

TRELLIS_COMPONENT(EpisodeScriptTextPrinterItemGridScrollAdapter);
TRELLIS_COMPONENT(EpisodeScriptTextPrinterSelectScreen);

void EpisodeScriptTextPrinterSelectScreen::OnSetup(UIParameter const& parameter)
{
    WorkshopEditorGridTypeScreen::OnSetup(parameter);
    auto const& line = ParameterAs<EpisodeScriptTextPrinterSelectScreenParameter>();
    auto const& tables = *App::Get<AppTableMgr>();

    auto scene
        = ExampleScene::On(tables.BackgroundTable().FirstOrDefault([&](auto const& row) { return row.index == line.CurrentBackgroundId; }));
    scene.Registries.CharacterRegistry.Add(
        CharacterMetadata(exampleSpeakerId, GetString("WORKSHOP_TEXT_EXAMPLE_NAME"), ClassOf<DefaultCharacter>()));
    scene.Registries.TextPrinterRegistry = Screens::EpisodePlayerUtility::BuildTextPrinterRegistry(tables.TextPrinterTable());
    m_backgroundScript = scene.Background;
    m_simpleEpisodePlayer->OnSetup(SimpleEpisodePlayerViewParameter{std::move(scene.Registries)});

    auto presenter = MakePresenter<EpisodeScriptTextPrinterSelectScreenPresenter>(
        PickerChoices::TextPrinters(tables, line.TextPrinterType, line.TextPrinterId, static_cast<int>(m_backgroundScript.Id)));
    if (line.TextPrinterType == EpisodeTextPrinterType::Dialogue)
        SetUpPicker("WORKSHOP_TEXT_ACTOR_DIALOG_CONFIG", {"WORKSHOP_TEXT_DIALOG_LIST", "WORKSHOP_TEXT_DIALOG_GUIDE"}, std::move(presenter));
    else
        SetUpPicker(
            "WORKSHOP_TEXT_NARRATION_CONFIG", {"WORKSHOP_TEXT_NARRATION_LIST", "WORKSHOP_TEXT_NARRATION_GUIDE"}, std::move(presenter));
}

void EpisodeScriptTextPrinterSelectScreen::SelectItem(int64_t id)
{
    Run(m_simpleEpisodePlayer->Play(ExampleIn(id)));
}

IEpisodeScriptProvider EpisodeScriptTextPrinterSelectScreen::ExampleIn(int64_t printerId) const
{
    auto const row = App::Get<AppTableMgr>()->TextPrinterTable().Get(printerId);
    if (!row)
        return {};
    auto const text = GetString("WORKSHOP_TEXT_EXAMPLE_DIALOG");
    IEpisodeScript line = NarrationEpisodeScript{.ScriptId = 1, .OrderId = 1, .TextPrinterId = printerId, .Text = text};
    if (row->textPrinterType == EpisodeTextPrinterType::Dialogue)
    {
        line = CharacterEpisodeScript{
            .ScriptId = 1, .OrderId = 1, .Id = exampleSpeakerId, .IsVisible = false, .TextPrinterId = printerId, .Text = text};
    }
    return {0, "", "", {m_backgroundScript, line}};
}

}
