/*
 * Readies the services for reading tests and shows a list scene whose fetch completes at once with
 * no novels. The helpers for popups look at the last one in the service's list, so a dialog that
 * opens over another hides the lower one from them.
 */
#include "tests/screens/reading/ReadingFixture.h"

#include "engine/controls/Button.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "ui/UIPopup.h"
#include "ui/UIScene.h"

namespace Plumvine::Testing
{

using namespace Screens;

namespace
{

NovelListScreenUIParameter EmptyList()
{
    NovelListScreenUIParameter list;
    list.ListViewParam.OnFetchAsync = [](int64_t) { return Task<Result<ContentNovelsModel>>::Completed(Ok(ContentNovelsModel())); };
    return list;
}

}

ReadingFixture::ReadingFixture()
    : m_services(ReadingServices::FromRegistry(m_service))
{
    // Replaces the ad service so that a rewarded advertisement stays pending until the test sets
    // its result.
    m_services.Ads = m_ads;
    m_services.ServerSetting.UseFreeTicket = true;
    m_service->ShowSceneUI<ContentNovelListSearchingHashtagScreen>(EmptyList());
}

void ReadingFixture::OpenAnotherScene() const
{
    m_service->ShowSceneUI<ContentNovelListSearchingWriterScreen>(EmptyList());
}

std::string_view ReadingFixture::SceneName() const
{
    return m_service->CurrentScene()->ClassName();
}

std::vector<std::string> ReadingFixture::PopupTexts() const
{
    auto const popups = m_service->Popups();
    return popups.empty() ? std::vector<std::string>() : ShownTexts(popups.back()->Node());
}

void ReadingFixture::Click(std::string_view label) const
{
    // With no popup open the index wraps around and at() throws, which fails the test.
    for (auto const& button : m_service->Popups().at(m_service->Popups().size() - 1)->Node().FindAllDown<Button>())
    {
        if (std::ranges::any_of(ShownTexts(button->Node()), [label](auto const& text) { return text.starts_with(label); }))
            return button->Click();
    }
    FAIL() << "no button shows " << label;
}

int ReadingFixture::CountRequests(std::string const& requestLine)
{
    // Taking the requests empties the log, so those that do not match are gone for later checks
    // too.
    return static_cast<int>(std::ranges::count(m_server.TakeRequests(), requestLine));
}

}
