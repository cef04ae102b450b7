/*
 * Decides which cover the user may see and fetches its picture from the provider that fits its
 * source. Templates and web addresses pass the same permission check, and a cancellation or a
 * standard exception during the load ends in a null picture.
 */
#include "screens/common/covers/NovelCoverSetter.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/base/Log.h"

namespace Plumvine::Screens::NovelCoverSetter
{

CoverSource Permitted(CoverSource cover)
{
    // Without an account service nobody can be known as verified, so an adult cover is replaced
    // then as well.
    if (auto const account = App::Get<Services::AccountService>())
        account->CheckVerifyIdentify(cover);
    else if (cover.IsAdultContent)
        return CoverSource::NOT_VERIFY_COVER();
    return cover;
}

Task<std::shared_ptr<Texture>> SetCoverAsync(Ref<Services::IImageProvider<int>> templateImageProvider,
    Ref<Services::IImageProvider<std::string>> webImageProvider, CoverSource cover, CancellationToken token)
{
    cover = Permitted(std::move(cover));
    try
    {
        token.ThrowIfCancelled();
        if (cover.Type == ImageSourceType::Template && templateImageProvider)
            co_return co_await templateImageProvider->Fetch(cover.TemplateId, token);
        if (cover.Type == ImageSourceType::Url && webImageProvider)
            co_return co_await webImageProvider->Fetch(cover.Url, token);
    }
    catch (OperationCanceled const&)
    {
    }
    catch (std::exception const& error)
    {
        Log::Error("A cover could not be loaded: {}", error.what());
    }
    co_return nullptr;
}

}
