#include "workshop/novels/covers/CoverChoice.h"

namespace Plumvine::Workshop
{

namespace
{

// Every list begins with these.
std::vector<ICoverItemModel> const BASE_COVER_ITEM_LIST{UploadItemModel()};

constexpr int noEntry = -1;

void DropUploadId(SelectableCover* cover)
{
    if (auto* const photo = cover ? std::get_if<FileCover>(&cover->Kind) : nullptr)
        photo->Id = 0;
}

}

void CoverChoice::Offer(std::optional<UserCover> const& uploaded, std::vector<int> const& templateIds)
{
    auto entries = BASE_COVER_ITEM_LIST;
    if (m_current.As<FileCover>())
        entries.emplace_back(m_current);
    if (uploaded)
        entries.emplace_back(SelectableCover{*uploaded});
    for (auto const id : templateIds)
        entries.emplace_back(SelectableCover{TemplateCover{id}});
    m_covers = std::move(entries);
    m_uploadId = uploaded ? uploaded->Id : 0;
    Mark(IndexOfCurrent());
}

SelectableCover const* CoverChoice::SelectedCover() const
{
    for (auto const& entry : m_covers)
    {
        if (auto const* const cover = std::get_if<SelectableCover>(&entry); cover && cover->IsSelected)
            return cover;
    }
    return nullptr;
}

SelectableCover const* CoverChoice::At(int index) const
{
    return index >= 0 && index < m_covers.Count() ? std::get_if<SelectableCover>(&m_covers[static_cast<size_t>(index)]) : nullptr;
}

bool CoverChoice::IsCurrent(SelectableCover const& cover) const
{
    return cover.As<FileCover>() && cover.Kind == m_current.Kind;
}

void CoverChoice::Select(int index)
{
    if (!At(index))
        return;
    Mark(index);
    m_modified = !IsCurrent(*At(index));
}

void CoverChoice::Pick(FileCover photo)
{
    photo.Id = m_uploadId;
    auto entries = BASE_COVER_ITEM_LIST;
    auto const photoIndex = static_cast<int>(entries.size());
    entries.emplace_back(SelectableCover{std::move(photo)});
    for (auto const& entry : m_covers)
    {
        if (auto const* const cover = std::get_if<SelectableCover>(&entry); cover && cover->As<TemplateCover>())
            entries.push_back(entry);
    }
    m_covers = std::move(entries);
    Select(photoIndex);
}

void CoverChoice::Remove(int index)
{
    if (!At(index))
        return;
    auto entries = m_covers.Items();
    if (At(index)->As<UserCover>())
        ForgetUpload(entries);
    entries.erase(entries.begin() + index);
    m_covers = std::move(entries);

    m_modified = false;
    Mark(noEntry);
    Select(IndexOfCurrent());
}

void CoverChoice::ApplyCover()
{
    if (auto const* const selected = SelectedCover())
        m_current = *selected;
    m_modified = false;
}

// A novel has one uploaded cover, so that one is meant whatever the id.
int CoverChoice::IndexOfCurrent() const
{
    for (auto index = 0; index < m_covers.Count(); ++index)
    {
        auto const* const cover = At(index);
        if (cover && (cover->Kind == m_current.Kind || (cover->As<UserCover>() && m_current.As<UserCover>())))
            return index;
    }
    return noEntry;
}

void CoverChoice::Mark(int index)
{
    m_covers = m_covers.With(
        [index](auto& entries)
        {
            for (auto& entry : entries)
            {
                if (auto* const cover = std::get_if<SelectableCover>(&entry))
                    cover->IsSelected = &entry - entries.data() == index;
            }
        });
}

void CoverChoice::ForgetUpload(std::vector<ICoverItemModel>& entries)
{
    m_uploadId = 0;
    if (m_current.As<UserCover>())
        m_current = SelectableCover::EMPTY();
    DropUploadId(&m_current);
    for (auto& entry : entries)
        DropUploadId(std::get_if<SelectableCover>(&entry));
}

}
