#pragma once

#include "tests/engine/support/Frames.h"
#include "ui/UIService.h"

#include <gmock/gmock.h>

namespace Corvelle::UI::Testing
{

using namespace Trellis::Testing;

// A test with a UI service, in which every key stands for itself.
class UIFixture : public testing::Test
{
protected:
    Owned<UIService> m_service = Make<UIService>();
};

}
