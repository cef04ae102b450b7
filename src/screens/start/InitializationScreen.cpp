#include "core/Namespaces.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/start/InitializationScreenParameter.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

// What shows while the app builds its services, so it must need none.
class InitializationScreen final : public UIScene
{
};

TRELLIS_COMPONENT(InitializationScreen);

}
