#pragma once

#include "engine/base/Geometry.h"

#include <string>

namespace Trellis
{

enum class Orientation
{
    Portrait,
    LandscapeLeft,
    LandscapeRight,
};

enum class TextInputKind
{
    Composed, // Through the input method.
    Direct, // Key by key: passwords and numbers.
};

// Carries out on a real window what the app asks of the Platform. Tests and journeys run without one.
class PlatformHost
{
public:
    // The screen size has been turned already. A window that cannot follow must show the turned screen between bars.
    virtual void ApplyOrientation(Orientation) = 0;
    virtual void ApplyFullScreen(bool) = 0;
    virtual void KeepScreenAwake(bool) = 0;

    virtual std::string ReadClipboard() = 0;
    virtual void WriteClipboard(std::string const&) = 0;

    // The caret is given in screen pixels, so that the input method can put its candidates beside it.
    virtual void BeginTextInput(Rect caret, TextInputKind) = 0;
    virtual void EndTextInput() = 0;

protected:
    ~PlatformHost() = default;
};

}
