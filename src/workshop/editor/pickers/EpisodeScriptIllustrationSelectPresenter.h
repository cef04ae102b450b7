#pragma once

#include "app/services/Creation.h"
#include "ui/kit/Presenter.h"
#include "workshop/editor/pickers/EpisodeScriptIllustrationSelectParameter.h"

namespace Trellis
{
class Texture;
}

namespace Plumvine
{
class IllustrationTable;

namespace Services
{
class IllustrationService;
}
}

namespace Plumvine::Workshop
{

// A template, an upload with its address, or with an empty source the cell that uploads.
struct IIllustScrollItemModel
{
    IllustrationSource Source;
    std::string Url;

    bool IsUploadButton() const { return Source.Type == ImageSourceType::None; }
    bool IsUploaded() const { return Source.Type == ImageSourceType::Url; }
    bool operator==(IIllustScrollItemModel const&) const = default;
};

using UploadIllustScrollItemModel = IIllustScrollItemModel;
using ISelectableIllustScrollItemModel = IIllustScrollItemModel;
using TemplateIllustScrollItemModel = ISelectableIllustScrollItemModel;
using UserIllustScrollItemModel = ISelectableIllustScrollItemModel;

struct IllustrationSelectState
{
    List<IIllustScrollItemModel> Items; // The cell that uploads, the uploads from the newest on, the templates.
    ISelectableIllustScrollItemModel Selected;
    bool IsSubstitute = false; // The line had no picture, and nothing has been picked since.
    bool IsLoading = false;

    int UploadCount() const;
    bool operator==(IllustrationSelectState const&) const = default;
};

class EpisodeScriptIllustrationSelectPresenter final : public Presenter<IllustrationSelectState>
{
public:
    EpisodeScriptIllustrationSelectPresenter(
        Ref<Services::IllustrationService>, IllustrationTable const&, EpisodeScriptIllustrationSelectParameter);

    IllustrationSource Selected() const { return m_state->Selected.Source; }
    bool IsFull() const;
    Task<Result<bool>> IsUsedAsync(UserIllustScrollItemModel const&) const;

    void Select(ISelectableIllustScrollItemModel);
    // Uploads the picture, in place of the item if that is an upload, and selects it. A failure changes nothing.
    Task<> StoreAsync(IIllustScrollItemModel, std::shared_ptr<Texture>);
    Task<> DeleteAsync(UserIllustScrollItemModel);

private:
    Task<Result<IllustrationModel>> UploadOnce(std::shared_ptr<Texture>);
    Task<Result<IllustrationModel>> ReplaceAsync(IIllustScrollItemModel, std::shared_ptr<Texture>);
    Task<bool> IsGoneAsync(IIllustScrollItemModel) const;
    Task<Result<List<IllustrationModel>>> FetchQuietly() const;
    void ListAndSelectFirst(std::vector<IIllustScrollItemModel>);

    Ref<Services::IllustrationService> m_illustrationService;
    EpisodeScriptIllustrationSelectParameter m_episode;
    Owned<Services::Creation<IllustrationModel>> m_creation = Make<Services::Creation<IllustrationModel>>();
};

}
