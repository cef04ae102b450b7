/*
 * A button for a list that has more to show: OnSetup keeps the settings, and FetchView compares
 * the current count with them.
 */
#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/objects/Signal.h"

namespace Plumvine::Screens
{

struct MoreButtonProps
{
    bool Enable = false;
    int MoreCount = 3; // It shows from so many items on.
    Callback<> OnClick;
};

class ListMoreButtonWidget final : public Component
{
public:
    void OnSetup(MoreButtonProps const&);
    void FetchView(int novelCount);

private:
    Ref<Button> m_button;
    bool m_enabled = false;
    // Zero would let a count of 0 pass, but m_enabled is false until OnSetup and keeps the button
    // hidden.
    int m_moreCount = 0;

    TRELLIS_DESCRIBE(ListMoreButtonWidget, m_button)
};

}
