#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class LoginScreenPresenter;

struct Login3rdPartyContainerWidgetParameter
{
    Ref<LoginScreenPresenter> Presenter;
};

// A button for each sign-in provider, with a badge on the one that was used last.
class Login3rdPartyContainerWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
};

}
