#include "screens/start/login/Login3rdPartyContainerWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/start/login/Login3rdPartyInfo.h"
#include "screens/start/login/Login3rdPartyItemWidget.h"
#include "screens/start/login/LoginScreenPresenter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(Login3rdPartyContainerWidget);

void Login3rdPartyContainerWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const presenter = ParameterAs<Login3rdPartyContainerWidgetParameter>().Presenter;
    for (auto const& provider : {Login3rdPartyInfo::Kakao, Login3rdPartyInfo::Naver, Login3rdPartyInfo::Google})
    {
        auto const item = UIService::Load<Login3rdPartyItemWidget>(&Node());
        item->Node().SetName(ToString(provider.SocialType));
        item->OnSetup(Login3rdPartyWidgetParameter{
            .SpriteName = provider.SpriteName,
            .OnClickEvent = {this, [presenter, provider] { Run(presenter->LoginSocial(provider.SocialType)); }},
        });
        item->Select(provider.SocialType == LoginScreenPresenter::LastLoginMethod());
    }
}

}
