#pragma once

#include "core/List.h"
#include "ui/kit/Presenter.h"

#include <string>

namespace Plumvine::Workshop
{

enum class TagType
{
    Preset,
    Custom,
};

// Its state is the registered tags.
class NovelHashtagEditorPresenter final : public Presenter<List<std::string>>
{
public:
    explicit NovelHashtagEditorPresenter(List<std::string> hashtags)
        : Presenter(std::move(hashtags))
    {
    }

    // What a tag may hold of the text.
    static std::string ValidTag(std::string_view);

    // The same while typing goes on: phone keyboards show dots in place of a vowel that is not finished.
    static std::string ValidInput(std::string_view);

    List<std::string> const& Hashtags() const { return m_state.Value(); }
    bool Has(std::string const& tag) const;

    // A suggestion that is registered already is taken out again. A tag beyond the limit is ignored.
    void AddHashtag(TagType, std::string const& tag);
    void RemoveHashtag(std::string const& tag);
};

}
