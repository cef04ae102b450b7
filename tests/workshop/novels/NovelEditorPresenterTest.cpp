/*
 * Submits the form for a new novel to the test server and checks how it tells a refused request
 * from one whose answer was lost. Open fills in a valid form with the given title, and Apply
 * reports whether the novel was stored.
 */
#include "workshop/novels/form/NovelEditorPresenter.h"

#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "tests/screens/support/SignedInFixture.h"

namespace Plumvine::Workshop
{

namespace
{

using Testing::Await;

class NovelForm : public Testing::SignedInFixture
{
protected:
    Owned<NovelEditorPresenter> Open(std::string title)
    {
        return Make<NovelEditorPresenter>(m_service, m_workshop, App::Get<Services::AccountService>(),
            NovelEditorViewParameter::NovelState{.Category = Category::Sports,
                .Title = std::move(title),
                .CoverSource = {.Type = ImageSourceType::Template, .TemplateId = 3}});
    }

    Ref<Services::WorkshopService> m_workshop = App::Get<Services::WorkshopService>();
};

TEST_F(NovelForm, ANamesakeIsNotTakenForANovelThatWasRefused)
{
    EXPECT_TRUE(Await(Open("Twice")->Apply()));
    // The first "Twice" is already on the server, so finding that title there must not turn the
    // refusal into a success.
    m_server.FailNext("POST /workshop/novel");
    EXPECT_FALSE(Await(Open("Twice")->Apply()));
}

TEST_F(NovelForm, ANovelThatIsFoundAgainKeepsTheTagsOfAnotherDevice)
{
    auto const form = Open("Lost");
    // The novel is stored, but neither the answer nor the list that would reveal it arrives, so
    // Apply has to report a failure.
    m_server.LoseNext("POST /workshop/novel", [&] { m_server.FailNext("GET /workshop/novels/v2"); });
    EXPECT_FALSE(Await(form->Apply()));

    auto const id = Await(m_workshop->GetNovels(0, 1)).Value().Items.front()->Id;
    // The form knows nothing of this tag. The second Apply must update the title of the stored
    // novel without overwriting its tags.
    m_server->Set(fmt::format("/novels/{}/tags", id), "rain");
    form->SetTitle("Found");
    EXPECT_TRUE(Await(form->Apply()));
    auto const novel = Await(m_workshop->GetNovel(id, true)).Value();
    EXPECT_EQ(novel->Title, "Found");
    EXPECT_THAT(novel->HashTags, testing::ElementsAre("rain"));
}

}

}
