#include "workshop/editor/list/CharacterPortrait.h"

#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/ServiceTag.h"
#include "models/characters/CharacterModel.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CharacterPortrait, .Brings = "RawImage");

void CharacterPortrait::Show(Shared<CharacterModel> const& character)
{
    auto const image = Node().Find<RawImage>();
    if (!character || IsEmptyOrWhiteSpace(character->PortraitUrl))
    {
        m_load.SetPicture(image, nullptr);
        return;
    }
    auto const portraits = App::Get<Services::IImageProvider<std::string>>(Const::ServiceTag::ImageProvider::CHARACTER_PORTRAIT);
    m_load.LoadPicture(image, [=](CancellationToken token) { return portraits->Fetch(character->PortraitUrl, std::move(token)); });
}

}
