/*
 * Cleans hashtag text and keeps the list of registered tags, setting an altered list as the new
 * state on each change.
 */
#include "workshop/novels/form/NovelHashtagEditorPresenter.h"

#include "engine/base/Log.h"
#include "engine/text/Pattern.h"
#include "foundation/settings/WorkshopLimits.h"

namespace Plumvine::Workshop
{

using namespace Const::Workshop::Novel;

std::string NovelHashtagEditorPresenter::ValidTag(std::string_view text)
{
    static Pattern const notAllowed(NOT_ALLOWED_HASHTAG_LIST_PATTERN);
    return notAllowed.Replace(text, "");
}

// Strips forbidden characters first, then each one-off character that still has something after
// it. If the dot is such a character, "a.b" becomes "ab" while "a." stays, because the lookahead
// needs one more character.
std::string NovelHashtagEditorPresenter::ValidInput(std::string_view text)
{
    static Pattern const notAllowed(NOT_ALLOWED_HASHTAG_PATTERN_MOBILE);
    static Pattern const dotThatWasPassed(fmt::format("{}(?=.)", ONE_OFF_ALLOWED_HASHTAG_PATTERN_MOBILE));
    return dotThatWasPassed.Replace(notAllowed.Replace(text, ""), "");
}

bool NovelHashtagEditorPresenter::Has(std::string const& tag) const
{
    return std::ranges::find(Hashtags(), tag) != Hashtags().end();
}

void NovelHashtagEditorPresenter::AddHashtag(TagType type, std::string const& tag)
{
    if (tag.empty())
        return;
    // Comes before the limit check, so a suggestion can be taken out of a full list too.
    if (Has(tag) && type == TagType::Preset)
        RemoveHashtag(tag);
    else if (Has(tag))
        Log::Warning("{}(은)는 이미 리스트에 포함되어 있습니다.", tag);
    else if (Hashtags().Count() < TAG_MAX_COUNT)
        m_state.Set(Hashtags().With([&](auto& tags) { tags.push_back(tag); }));
}

void NovelHashtagEditorPresenter::RemoveHashtag(std::string const& tag)
{
    // erase needs an element that exists; passing it the end iterator is undefined.
    if (Has(tag))
        m_state.Set(Hashtags().With([&](auto& tags) { tags.erase(std::ranges::find(tags, tag)); }));
    else
        Log::Warning("{}(은)는 리스트에 없습니다.", tag);
}

}
