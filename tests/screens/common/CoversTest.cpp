#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/RawImage.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/TaskSource.h"
#include "foundation/settings/ServiceTag.h"
#include "screens/common/covers/NovelCoverAdultIcon.h"
#include "screens/common/covers/NovelCoverSetter.h"
#include "screens/common/covers/NovelCoverView.h"
#include "screens/common/covers/NovelCoverWidget.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/screens/support/Widgets.h"

namespace Plumvine::Screens
{

namespace
{

using namespace Plumvine::Testing;
using testing::ElementsAre;

// Answers when the test says so, and takes no notice of a cancellation.
template<class TKey>
class HeldProvider final : public Services::IImageProvider<TKey>
{
public:
    Task<std::shared_ptr<Texture>> Fetch(TKey key, CancellationToken) override
    {
        Keys.push_back(key);
        return Answers.emplace_back().Get();
    }

    std::shared_ptr<Texture> Answer(size_t index)
    {
        auto const texture = Texture::Create(Bitmap({2, 2}));
        Answers.at(index).TrySetResult(texture);
        return texture;
    }

    std::vector<TKey> Keys;
    std::deque<TaskSource<std::shared_ptr<Texture>>> Answers;
};

CoverSource Template(int id, bool isAdult = false)
{
    return {ImageSourceType::Template, id, "", isAdult};
}

class Covers : public UIFixture
{
protected:
    void SetVerifiedFor(double days)
    {
        m_account->SetAccount({.IsVerifiedIdentity = true, .VerifyIdentityExpiredAt = DateTimeOffset::UtcNow() + TimeSpan::FromDays(days)});
    }

    void Bind(std::optional<CoverSource> cover) { Run(m_widget->UpdateUIAsync(cover, NovelPaymentMethod::Free)); }
    std::shared_ptr<Texture> Picture() const { return m_widget->Node().FindDown<RawImage>()->GetTexture(); }
    bool Shows(std::string_view name) const { return Named(m_widget->Node(), name).IsActive(); }
    static void Run(Task<> task) { Trellis::Run(std::move(task)); }

    Ref<Services::AccountService> m_account = App::Register(Make<Services::AccountService>(nullptr, nullptr));
    Ref<HeldProvider<int>> m_templates
        = App::Register<Services::IImageProvider<int>>(Make<HeldProvider<int>>(), Const::ServiceTag::ImageProvider::NOVEL_COVER_TEMPLATE);
    Ref<HeldProvider<std::string>> m_uploads = App::Register<Services::IImageProvider<std::string>>(
        Make<HeldProvider<std::string>>(), Const::ServiceTag::ImageProvider::NOVEL_COVER);
    Ref<NovelCoverWidget> m_widget = ShowWidget<NovelCoverWidget>();
};

TEST_F(Covers, TheLatestPictureWins)
{
    Bind(Template(1));
    Bind(CoverSource{.Type = ImageSourceType::Url, .Url = "uploaded.png"});
    auto const latest = m_uploads->Answer(0);
    m_templates->Answer(0);
    EXPECT_EQ(Picture(), latest);
    EXPECT_FALSE(Shows("emptyObject"));

    Bind(Template(2));
    EXPECT_EQ(Picture(), nullptr);
    Bind(std::nullopt);
    m_templates->Answer(1);
    EXPECT_EQ(Picture(), nullptr);
    EXPECT_TRUE(Shows("emptyObject"));
    EXPECT_THAT(m_templates->Keys, ElementsAre(1, 2));
}

TEST_F(Covers, AnAdultCoverIsFetchedForAVerifiedIdentityAlone)
{
    CoverSource const uploaded{ImageSourceType::Url, 0, "adult.png", true};
    Bind(Template(5, true));
    EXPECT_TRUE(Shows("adultOnlyIcon"));
    SetVerifiedFor(-1);
    Bind(uploaded);
    auto const load = NovelCoverSetter::SetCoverAsync(m_templates, m_uploads, uploaded, {});
    EXPECT_THAT(m_templates->Keys, ElementsAre(100, 100, 100));
    EXPECT_THAT(m_uploads->Keys, testing::IsEmpty());

    SetVerifiedFor(1);
    Bind(uploaded);
    EXPECT_THAT(m_uploads->Keys, ElementsAre("adult.png"));
    EXPECT_TRUE(Shows("adultOnlyIcon"));
}

TEST_F(Covers, AFailureIsLoggedAndALoadMayOutliveItsWidget)
{
    LogCapture const log;
    Bind(Template(1));
    m_templates->Answers[0].TrySetError(std::make_exception_ptr(std::runtime_error("broken file")));
    Bind(Template(2));
    m_templates->Answers[1].TrySetCanceled();
    EXPECT_TRUE(Shows("emptyObject"));

    Bind(Template(3));
    m_widget->Node().Destroy();
    StepFrames(2);
    m_templates->Answer(2);
    EXPECT_THAT(log.Lines(), ElementsAre(testing::HasSubstr("broken file")));
}

TEST_F(Covers, APictureThatWasDroppedWhileHiddenComesBack)
{
    Bind(Template(1));
    auto const dropped = m_templates->Answer(0);
    m_widget->Node().SetActive(false);
    dropped->Destroy();
    m_widget->Node().SetActive(true);

    auto const fresh = m_templates->Answer(1);
    EXPECT_EQ(Picture(), fresh);
}

TEST_F(Covers, AViewLoadsOnlyWhatItDoesNotShowYet)
{
    auto const view = ShowWidget<NovelCoverView>();
    Run(view->SetTextureAsync(0, "", false));
    Run(view->SetTextureAsync(5, "ignored.png", false));
    Run(view->SetTextureAsync(5, "ignored.png", false));
    Run(view->SetTextureAsync(5, "ignored.png", true));
    Run(view->SetTextureAsync(0, "own.png", false));
    EXPECT_THAT(m_templates->Keys, ElementsAre(5, 100));
    EXPECT_THAT(m_uploads->Keys, ElementsAre("own.png"));
}

TEST_F(Covers, TheAdultMarkIsAddedOnceAndOnlyForAVerifiedIdentity)
{
    auto& cover = ShowWidget<NovelCoverView>()->Node();
    EXPECT_FALSE(NovelCoverAdultIcon::AddAdultIcon(cover, true));

    SetVerifiedFor(1);
    auto const mark = NovelCoverAdultIcon::AddAdultIcon(cover, true);
    EXPECT_TRUE(mark->IsActive());
    EXPECT_EQ(NovelCoverAdultIcon::AddAdultIcon(cover, false), mark);
    EXPECT_FALSE(mark->IsActive());
}

}

}
