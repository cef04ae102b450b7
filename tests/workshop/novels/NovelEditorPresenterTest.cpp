#include "workshop/novels/form/NovelEditorPresenter.h"

#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "tests/screens/support/SignedInFixture.h"

namespace Plumvine::Workshop
{

using NovelForm = Testing::SignedInFixture;

TEST_F(NovelForm, ANamesakeIsNotTakenForANovelThatWasRefused)
{
    auto const create = [&]
    {
        auto const form = Make<NovelEditorPresenter>(m_service, App::Get<Services::WorkshopService>(), App::Get<Services::AccountService>(),
            NovelEditorViewParameter::NovelState{
                .Category = Category::Sports, .Title = "Twice", .CoverSource = {.Type = ImageSourceType::Template, .TemplateId = 3}});
        return Testing::Await(form->Apply());
    };
    EXPECT_TRUE(create());
    m_server.FailNext("POST /workshop/novel");
    EXPECT_FALSE(create());
}

}
