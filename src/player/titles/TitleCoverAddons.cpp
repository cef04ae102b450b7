/*
 * Sizes round parts and fills spare labels from the view's titles, just before a play creates its
 * tweens.
 */
#include "player/titles/TitleCoverAddons.h"

#include "core/extensions/LayoutRectExtensions.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"
#include "player/titles/TitleCoverView.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(TitleCoverCircleSizeFitter);
TRELLIS_COMPONENT(FakeTextContainer);

void TitleCoverCircleSizeFitter::Initialize(TitleCoverView const&)
{
    // A circle with the same centre reaches the corners once its diameter equals the diagonal: 300
    // by 400 gives targets of 500 by 500.
    auto const diagonal = Node().Size().Length();
    for (auto const& target : m_targets)
        SetRectSize(*target, {diagonal, diagonal});
}

void FakeTextContainer::Initialize(TitleCoverView const& view)
{
    if (m_novelText)
        m_novelText->SetText(view.NovelTitle());
    if (m_episodeText)
        m_episodeText->SetText(view.EpisodeTitle());
}

}
