#include "api/Calls.h"

#include "engine/drawing/Bitmap.h"

namespace Plumvine::Network
{

ApiRequest WithPicture(ApiRequest call, std::string fieldName, std::shared_ptr<Texture> const& texture)
{
    if (!IsAlive(texture))
        return call;
    call.Attachment = {std::move(fieldName), {}, [pixels = texture->SharePixels()] { return pixels->EncodePng(); }};
    return call;
}

Task<ErrorCode> SendForCode(ApiRequest call)
{
    auto const sent = co_await WebServiceHelper::Request(std::move(call));
    co_return sent.IsOk() ? ErrorCode::OK : sent.Error().Code;
}

}
