#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/settings/ServiceTag.h"

namespace Plumvine::Screens
{

// Puts the version of the app into the text of its object.
class VersionText final : public Component
{
    void OnCreated() override
    {
        if (auto const version = App::Get<std::string>(Const::ServiceTag::Constants::APP_VERSION))
            Node().Find<Text>()->SetText(*version);
    }
};

TRELLIS_COMPONENT(VersionText, .Brings = "Text");

}
