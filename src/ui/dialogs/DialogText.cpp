#include "ui/dialogs/DialogText.h"

#include "ui/UIService.h"

namespace Corvelle::UI
{

DialogText DialogText::Plain(std::string text)
{
    return [text = std::move(text)](UIService&) { return text; };
}

DialogText::Function DialogText::Localised(LocalKey key)
{
    return [key = std::move(key)](UIService&) { return UIService::GetStringWithParticles(key); };
}

}
