#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"

#include <string>

namespace Corvelle::UI
{
class UIService;
}

namespace Plumvine
{

// Shows the styles and controls of the app, with a UI service and the Korean texts. Each layout directly in resources/Gallery is a page;
// a view at its root is set up, shown and hidden with it.
class Gallery : public Object
{
public:
    Gallery();

    void ShowIndex();
    void ShowPage(std::string name);

private:
    Owned<UIService> m_service;
};

}
