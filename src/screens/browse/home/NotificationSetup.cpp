#include "screens/browse/home/NotificationSetup.h"

#include "api/account/AccountCalls.h"
#include "api/account/NotificationSettingsRepository.h"
#include "app/platform/INotificationService.h"
#include "core/App.h"
#include "engine/tasks/Frame.h"

namespace Plumvine::Screens
{

using namespace Network;
using Services::INotificationService;

Task<> SetupNotificationSettings(CancellationToken token)
{
    co_await Frame::Next(token); // The home screen's own requests go first.
    auto const repository = App::Get<INotificationSettingsRepository>();
    auto const stored = co_await repository->GetSettingsAsync();
    token.ThrowIfCancelled();

    // A request that failed says nothing about what is stored, and the defaults would overwrite the user's choices.
    if (!stored.IsOk())
        co_return;
    if (!stored.Value() && !(co_await repository->SaveSettingsAsync(NotificationSettingPacket::DEFAULT)).IsOk())
        co_return;
    token.ThrowIfCancelled();

    if (auto pushToken = App::Get<INotificationService>()->Token(); !pushToken.empty())
        co_await WebServiceHelper::CallRegisterNotificationTokenAPI(std::move(pushToken));
}

}
