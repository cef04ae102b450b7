/*
 * Holds the two titles of a cover and runs its play. SetText comes before PlayAsync, because it
 * hands the typed titles and their delays to the factories that the play then starts.
 */
#include "player/titles/TitleCoverView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "player/titles/TitleCoverAddons.h"
#include "player/tweens/TweenFactories.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(TitleCoverView);

namespace
{

constexpr double settleSeconds = 0.1;

}

void TitleCoverView::SetVisibility(bool isVisible)
{
    Node().SetOpacity(isVisible ? 1 : 0);
    m_visibility->SetOpacity(0);
}

void TitleCoverView::SetText(std::string novelTitle, std::string episodeTitle)
{
    m_novelTitleText = std::move(novelTitle);
    m_episodeTitleText = std::move(episodeTitle);

    auto typesNovel = false;
    auto typesEpisode = false;
    for (auto const& factory : Node().FindAllDown<TypeWriterTweenFactory>())
    {
        typesNovel = factory->SetText(*m_novelTitle, NovelTitle());
        typesEpisode = factory->SetText(*m_episodeTitle, EpisodeTitle());
    }
    m_novelTitle->SetText(typesNovel ? "" : NovelTitle());
    m_episodeTitle->SetText(typesEpisode ? "" : EpisodeTitle());

    // A title that is not typed counts as empty, and the longer typed one sets the delay: typed
    // titles of 4 and 9 units delay the waiting tweens by 0.9 seconds.
    std::string const typedNovel = typesNovel ? NovelTitle() : "";
    std::string const typedEpisode = typesEpisode ? EpisodeTitle() : "";
    for (auto const& factory : Node().FindAllDown<IAddDelayTweenFactory>())
        factory->AddDelay(Utf16Length(typedNovel) > Utf16Length(typedEpisode) ? typedNovel : typedEpisode);
}

Task<> TitleCoverView::PlayAsync(CancellationToken callersToken)
{
    auto const token = RestartTweens(callersToken);
    // The addons come after this wait because they read the object's size as it stands then.
    co_await Delay(settleSeconds, token, FramePoint::AfterUpdates);
    for (auto const& addon : Node().FindAllDown<ITitleCoverTweenAddon>())
        addon->Initialize(*this);

    auto tweens = CreateTweens(token);
    ApplyInitValues();
    // Shown only after the start values are in place, so the parts are not seen as the last play
    // left them.
    m_visibility->SetOpacity(1);

    // The tweens already run during this wait, so it sets a least length for the play and adds
    // nothing to longer ones.
    co_await Delay(settleSeconds, token, FramePoint::AfterUpdates);
    co_await tweens;
}

}
