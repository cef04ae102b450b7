/*
 * Builds a title cover from its template at set-up, then passes visibility, titles and play on to
 * the view at the template's root. Without a view these calls complete at once.
 */
#include "player/titles/TitleCover.h"

#include "player/Engine.h"
#include "player/stage/StageTemplate.h"
#include "player/titles/TitleCoverView.h"

namespace Plumvine::Episode
{

Task<> TitleCover::OnSetupAsync(Ref<Engine> engine)
{
    m_template = Make<StageTemplate>(*engine, Metadata().ResourceRegistry);
    if (Metadata().Id < 1)
        co_return;

    m_titleCoverItem = co_await m_template->InstantiateAsync<TitleCoverView>(&Node());
    m_titleCoverItem->SetVisibility(false);
}

void TitleCover::Teardown()
{
    // The view is let go first, since dropping the template unloads what it was built from.
    m_titleCoverItem = nullptr;
    m_template.Reset();
}

Task<> TitleCover::ChangeVisibilityAsync(bool isVisible, CancellationToken)
{
    // The flag is recorded even without a view, and a repeated value does not reach the view.
    if (std::exchange(m_isVisible, isVisible) != isVisible && m_titleCoverItem)
        m_titleCoverItem->SetVisibility(isVisible);
    return Task<>::Completed();
}

Task<> TitleCover::PlayAsync(std::string novelTitle, std::string episodeTitle, Ref<ITimeProvider>, CancellationToken token)
{
    if (!m_titleCoverItem)
        return Task<>::Completed();
    m_titleCoverItem->SetText(std::move(novelTitle), std::move(episodeTitle));
    return m_titleCoverItem->PlayAsync(std::move(token));
}

}
