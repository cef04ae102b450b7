#pragma once

#include "ui/UIBase.h"

namespace Corvelle::UI
{

// An icon that stands for one value of an enumeration.
template<class TEnum>
class IconWidget : public UIBase
{
public:
    virtual TEnum Type() const = 0;

    // Shows the icon when it stands for this value, and hides it otherwise.
    void SetActive(TEnum type)
    {
        if (!IsDestroyed())
            Node().SetActive(Type() == type);
    }
};

}
