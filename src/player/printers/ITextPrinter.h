#pragma once

#include "player/stage/Metadata.h"
#include "player/stage/StageObject.h"

#include <string>

namespace Plumvine::Episode
{

// The box in which a line is typed. It ends its set-up hidden.
class ITextPrinter : public StageObject<TextPrinterMetadata>
{
public:
    virtual bool IsVisible() const = 0;
    virtual Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) = 0;

    // The name of the layout variant that is shown.
    virtual std::string Skin() const = 0;
    virtual void SetSkin(std::string const&) = 0;

    // Ends when the line stands whole, which the token brings about at once.
    virtual Task<> PrintAsync(std::string text, CancellationToken) = 0;

protected:
    ~ITextPrinter() = default;
};

// The speaker's name.
class INameTextPrinterFeature
{
public:
    virtual std::string GetText() const = 0;
    virtual void SetText(std::string const&) = 0;

protected:
    ~INameTextPrinterFeature() = default;
};

// A replay passes hundreds of lines, of which only the last can be seen afterwards.
class ISkippingTextPrinterFeature
{
public:
    // Does to the stage what printing does, and only remembers the text.
    virtual void SkipLine(std::string const&) = 0;
    // Shows the text that was skipped last, whole.
    virtual void EndSkipping() = 0;

protected:
    ~ISkippingTextPrinterFeature() = default;
};

class IAutoPlayIndicatorTextPrinterFeature
{
public:
    virtual bool IsAutoPlayIndicatorVisible() const = 0;
    virtual void SetAutoPlayIndicatorVisible(bool) = 0;

protected:
    ~IAutoPlayIndicatorTextPrinterFeature() = default;
};

}
