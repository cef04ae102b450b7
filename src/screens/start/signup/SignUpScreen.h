/*
 * Declares a scene that holds a sign-up form and a top bar, and that leaves as soon as it is told
 * to close.
 */
#pragma once

#include "screens/start/SignUpScreenUIParameter.h"
#include "ui/UIInterfaces.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

class CommonTopView;
class SignUpView;

class SignUpScreen final : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { Leave(); }

private:
    Ref<SignUpView> m_signUpView;
    Ref<CommonTopView> m_topView;

    TRELLIS_DESCRIBE(SignUpScreen, m_signUpView, m_topView)
};

}
