#pragma once

#include "core/List.h"
#include "workshop/novels/covers/SelectableCover.h"

#include <optional>

namespace Plumvine::Workshop
{

// The entries of the cover grid, the mark among them, and the cover that the novel has meanwhile. Indices count the upload entry too.
class CoverChoice
{
public:
    explicit CoverChoice(SelectableCover current = {})
        : m_current(std::move(current))
    {
    }

    // Lists the upload entry, a current photo, the uploaded cover and the templates, and marks the current cover.
    void Offer(std::optional<UserCover> const& uploaded, std::vector<int> const& templateIds);

    List<ICoverItemModel> const& Covers() const { return m_covers; }
    SelectableCover const& CurrentCover() const { return m_current; }
    SelectableCover const* SelectedCover() const;
    bool Modified() const { return m_modified; }

    // Null for the upload entry, and beyond the list.
    SelectableCover const* At(int index) const;

    // Only the photo that the novel has now is its cover itself. Any other entry counts as a new choice, even of the same picture.
    bool IsCurrent(SelectableCover const&) const;

    void Select(int index);

    // The photo takes the place of the uploaded cover and of an earlier photo, in the list and later on the server.
    void Pick(FileCover);

    // An uploaded cover is removed only after the server has deleted it; nothing refers to it afterwards.
    void Remove(int index);

    void ApplyCover();

    bool operator==(CoverChoice const&) const = default;

private:
    int IndexOfCurrent() const;
    void Mark(int index);
    void ForgetUpload(std::vector<ICoverItemModel>& entries);

    List<ICoverItemModel> m_covers;
    SelectableCover m_current;
    int64_t m_uploadId = 0;
    bool m_modified = false;
};

}
