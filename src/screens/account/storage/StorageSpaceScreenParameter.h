/*
 * Registers the storage screen under its layout path, with the default parameter.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

UI_VIEW(StorageSpaceScreen, DefaultParameter, "Screens/User/StorageSpaceScreen");

}
