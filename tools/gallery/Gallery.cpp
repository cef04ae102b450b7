/*
 * Registers the Korean texts and a UI service with the app, then opens scenes through that
 * service. The texts are in place before the service is registered, so a scene shown later can
 * already look its strings up. Back key presses go to the same service.
 */
#include "tools/gallery/Gallery.h"

#include "core/App.h"
#include "engine/input/Input.h"
#include "foundation/tables/LocalizationMgr.h"
#include "tools/gallery/GalleryScreens.h"
#include "ui/Korean.h"
#include "ui/UIService.h"

namespace Plumvine
{

namespace
{

void UseKoreanTexts()
{
    auto const texts = App::Register(Make<LocalizationMgr>(nullptr));
    texts->SetLanguage(eSupportedLanguages::Korean);
    texts->PreLoadFromAsset(true);
    UIService::SetGetStringFunc(
        [texts](std::string_view key, std::span<FormatArgument const> arguments) -> std::optional<std::string>
        {
            // Korean::Replace runs only when there are arguments; otherwise the text is returned
            // as stored.
            auto const text = (*texts)[key].Value;
            return arguments.empty() ? std::string(text) : Korean::Replace(text, arguments);
        });
}

}

Gallery::Gallery()
    : m_service(Make<UIService>())
{
    UseKoreanTexts();
    App::Register(Ref<UIService>(m_service));
    Input::BackKey().Connect(this, [this] { m_service->OnClickBackKey(); });
}

void Gallery::ShowIndex()
{
    m_service->ShowSceneUI<GalleryIndexScreen>();
}

void Gallery::ShowPage(std::string name)
{
    m_service->ShowSceneUI<GalleryPageScreen>({std::move(name)});
}

}
