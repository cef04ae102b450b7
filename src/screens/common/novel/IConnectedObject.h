#pragma once

namespace Plumvine::Screens
{

// A piece of a row that may have nothing to show; the slash beside it then goes too.
class IConnectedObject
{
public:
    virtual ~IConnectedObject() = default;

    virtual bool HasInfo() const = 0;
    // Shows or hides its parts according to what it holds.
    virtual void SetActive() = 0;
};

}
