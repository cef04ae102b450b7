/*
 * Finds the script editor in the current scene, reads the texts of its rows and opens an episode
 * in it. Opening waits until the episode's parameter has loaded and only then shows the screen.
 */
#include "tools/programs/editor/ScriptOnView.h"

#include "tools/programs/editor/SampleScripts.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "workshop/editor/list/EpisodeScriptEditorView.h"
#include "workshop/editor/script/ScriptDocument.h"
#include "workshop/editor/script/WorkShopEpisodeScriptPresenter.h"

namespace Plumvine::Workshop
{

Ref<WorkShopEpisodeScriptPresenter> FindScriptOnView()
{
    auto const scene = UIService::Instance()->CurrentScene();
    auto const view = scene ? scene->Node().FindDown<EpisodeScriptEditorView>() : nullptr;
    return view ? view->ParameterAs<EpisodeScriptEditorViewParameter>().Presenter : nullptr;
}

std::multiset<std::string> TextsOf(WorkShopEpisodeScriptPresenter const& presenter)
{
    // A multiset counts repeated texts but forgets the order of the rows.
    std::multiset<std::string> texts;
    for (auto const& row : presenter.Document().Items())
    {
        auto const* const character = row.As<CharacterScriptModel>();
        // Only character lines are asked whether they are silent; dialogue of another kind goes in
        // even with an empty text.
        if (auto const dialogue = row.AsDialogue(); dialogue && !(character && character->IsSilent))
            texts.insert(dialogue->Text);
    }
    return texts;
}

void OpenInEditor(Journeys::Journey& journey, int64_t episodeId)
{
    auto parameter = SampleScripts::LoadParameter(episodeId);
    journey.WaitUntil([&] { return parameter.IsDone(); }, "the server does not answer");
    UIService::Instance()->ShowSceneUI<WorkShopEpisodeScriptEditorScreen>(parameter.Take());
    journey.Settle();
}

}
