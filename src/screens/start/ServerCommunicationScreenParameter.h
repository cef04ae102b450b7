#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct ServerCommunicationScreenParameter
{
};

UI_VIEW(ServerCommunicationScreen, ServerCommunicationScreenParameter, "Screens/Start/ServerCommunicationScreen");

}
