#pragma once

#include "engine/tasks/Task.h"
#include "models/scripts/EpisodeScriptModel.h"
#include "ui/SceneResult.h"
#include "workshop/editor/common/CharacterPositionMgr.h"

#include <optional>
#include <string>

namespace Plumvine::Workshop
{

class WorkShopEpisodeScriptPresenter;

// Opens the screens that change a line, and writes their answers back. A screen that gives no answer changes nothing.
class LineNavigator final : public Object
{
public:
    explicit LineNavigator(Ref<WorkShopEpisodeScriptPresenter>);

    // These do nothing for a row of a kind that has no such screen. The first picks the background, the speaker or the illustration.
    Task<> MoveToScreen(int index);
    Task<> MoveToSettingScreen(int index);
    Task<> MoveToTextPrinterScreen(int index);

    Task<> MoveToTitleScreen();
    void Preview(bool playFromCursorPosition, bool onlySingleCut) const;

    // For a line that is still to be written. The speaker 0 is the narration.
    Task<SceneResult<std::optional<int64_t>>> PickSpeaker(int64_t selectedCharacterId) const;
    Task<SceneResult<IllustrationSource>> PickIllustration(IllustrationSource selected);

private:
    // MoveToScreen by the kind of the line.
    Task<> Pick(DefaultScriptModel) { return Task<>::Completed(); }
    Task<> Pick(BackgroundScriptModel);
    Task<> Pick(IllustrationScriptModel);
    Task<> Pick(CharacterScriptModel line) { return MoveCharacterSelectScreen(std::move(line)); }
    Task<> Pick(NarrationScriptModel line) { return MoveCharacterSelectScreen(std::move(line)); }
    Task<> Pick(UnknownScriptModel) { return Task<>::Completed(); }
    Task<> MoveCharacterSelectScreen(IEpisodeScriptModel);

    // MoveToSettingScreen by the kind of the line.
    Task<> SetUp(DefaultScriptModel, int) { return Task<>::Completed(); }
    Task<> SetUp(BackgroundScriptModel, int index);
    Task<> SetUp(IllustrationScriptModel, int) { return Task<>::Completed(); }
    Task<> SetUp(CharacterScriptModel, int index);
    Task<> SetUp(NarrationScriptModel, int index) { return MoveToTextPrinterScreen(index); }
    Task<> SetUp(UnknownScriptModel, int) { return Task<>::Completed(); }

    // The line is looked up anew, and left alone when it is gone or of another kind by now.
    template<class Line>
    void Edit(int64_t orderId, auto change) const;

    Ref<WorkShopEpisodeScriptPresenter> m_presenter;
    CharacterPositionMgr m_characterPositionMgr;
    bool m_isAwaitingIllustrations = false;
};

// What a character line or a narration line becomes with this speaker.
IEpisodeScriptModel WithSpeaker(IEpisodeScriptModel const& dialogue, int64_t characterId, CharacterPosition);
IEpisodeScriptModel AsNarration(IEpisodeScriptModel const& dialogue);

}
