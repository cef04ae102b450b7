/*
 * Runs a character view and the portrait generator against the app's real part data, and checks
 * which part assets end up on the skeleton and which the asset manager still holds. The fixture
 * takes the part service and asset manager from App and puts one view into the scene. Equipping
 * and portrait making are tasks, so a test starts them, then steps frames or awaits before it
 * looks at the result.
 */
#include "workshop/characters/figure/CharacterView.h"

#include "app/services/CharacterPartService.h"
#include "core/App.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Texture.h"
#include "engine/layout/Canvas.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/screens/support/SignedInFixture.h"
#include "workshop/characters/figure/CharacterUtility.h"

#include <set>

namespace Plumvine::Workshop
{

namespace
{

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not, testing::SizeIs;
using namespace Plumvine::Testing;
using Parts = List<Shared<CharacterPartModel>>;

constexpr auto female = CharacterGenderType::Female;

class Figures : public SignedInFixture
{
protected:
    Figures()
    {
        m_view->OnSetup(CharacterViewParameter{});
        m_view->SetBoneAssetPathByGenderType(female);
    }

    Parts DefaultsWith(Shared<CharacterPartModel> const& part) const
    {
        return m_parts->GetDefaultParts(female).With([&](auto& parts) { parts.push_back(part); });
    }

    Task<bool> Equip(Parts const& parts) { return m_view->EquipPartsAsync(ToPartItems(parts), "Ani_Face_Normal_001", "Ani_Standing_001"); }

    // Collects the source asset name of each attachment in the slots' skins. Several attachments
    // of one asset fall together in the set, so its size can be compared with a number of parts.
    std::set<std::string> Worn() const
    {
        std::set<std::string> names;
        for (auto& slot : m_view->Character()->GetSkeleton()->Slots())
        {
            for (auto const& attachment : slot.Skin())
                names.insert(attachment.Source->Name);
        }
        return names;
    }

    Task<std::shared_ptr<Texture>> Portray(Parts parts, CancellationToken token = {})
    {
        return CharacterUtility::GeneratePortraitTexture(m_assets, m_parts->GetBoneSkeletonDataPath(female), std::move(parts), token);
    }

    // The row is made by hand, with a path for which the tests expect loading to fail. Its
    // clipping name lets a test see that the slot is left without a setup attachment.
    static Shared<CharacterPartModel> HatWithoutAsset()
    {
        auto const row = std::make_shared<SpinePartsTableRowData>();
        row->index = 9999;
        row->partsType = PartsType::Hat;
        row->path = "Common/Gone_SkeletonData";
        row->clippingNames = {"hatClipping"};
        return CharacterPartModel(row, {});
    }

    std::vector<std::string> HeldAssets() const { return m_assets.As<AssetManagement::ContentAssetMgr>()->HeldIds(); }

    Ref<AssetManagement::IAssetMgr> m_assets = App::Get<AssetManagement::IAssetMgr>();
    Ref<Services::CharacterPartService> m_parts = App::Get<Services::CharacterPartService>();
    Ref<CharacterView> m_view = SceneObject::Create("View", &m_service->SceneRoot())->Add<CharacterView>();
};

TEST_F(Figures, TheNewestOutfitComesAllAtOnceAndTheFigureBreathesOn)
{
    Await(Equip(m_parts->GetDefaultParts(female)));
    StepSeconds(0.5);
    auto const before = Worn();
    auto const breath = m_view->Character()->Track(0).Current()->Time;

    auto const first = Equip(DefaultsWith(m_parts->GetPart(1601)));
    auto const second = Equip(DefaultsWith(m_parts->GetPart(1501)));
    auto const third = Equip(DefaultsWith(m_parts->GetPart(1701)));
    // Stops at the first change of outfit, finished or not. Had the first or second request shown
    // its part, the loop would end with the third still pending and the next check would fail.
    StepUntil([&] { return third.IsDone() || Worn() != before; });
    EXPECT_TRUE(third.IsDone());
    // A restarted idle animation would fall back below the time noted before the three requests.
    EXPECT_GE(m_view->Character()->Track(0).Current()->Time, breath);

    Settle();
    auto expected = before;
    expected.insert("Glasses_001_SkeletonData");
    EXPECT_EQ(Worn(), expected);
    EXPECT_EQ(std::pair(first.Status(), second.Status()), std::pair(TaskStatus::Cancelled, TaskStatus::Cancelled));
}

TEST_F(Figures, WhatDoesNotLoadIsLeftOff)
{
    LogCapture const log;
    EXPECT_TRUE(Await(Equip(DefaultsWith(HatWithoutAsset()))));
    EXPECT_THAT(Worn(), SizeIs(m_parts->GetDefaultParts(female).size()));
    EXPECT_THAT(m_view->Character()->GetSkeleton()->FindSlot("hatClipping")->SetupAttachment, IsEmpty());

    // Without a gender even an empty request fails, and what was worn before stays on.
    m_view->SetBoneAssetPathByGenderType(CharacterGenderType::None);
    EXPECT_FALSE(Await(Equip({})));
    EXPECT_THAT(Worn(), Not(IsEmpty()));
}

TEST_F(Figures, HoldsABoundedNumberOfPartsAndNoneAtItsEnd)
{
    // The parts go on one at a time, so the assets still held afterwards are those the view caches
    // and not those of one large outfit.
    for (auto const type : {PartsType::Hair, PartsType::Hat})
    {
        for (auto const& part : m_parts->GetParts(type))
            Await(Equip({part}));
    }
    EXPECT_THAT(HeldAssets(), SizeIs(CharacterView::RESOURCE_PROVIDER_CACHE_SIZE));

    // The view is destroyed while its request is under way. Settling lets the cancellation run
    // through before the status and the held assets are read.
    auto const interrupted = Equip(m_parts->GetDefaultParts(female));
    m_view->Node().Destroy();
    Settle();
    EXPECT_EQ(interrupted.Status(), TaskStatus::Cancelled);
    EXPECT_THAT(HeldAssets(), IsEmpty());
}

TEST_F(Figures, APortraitShowsTheHeadInItsSkinColourOnClearGround)
{
    auto const head = m_parts->GetPart(201, 5);
    // The null entry has to be passed over. One pixel is read inside the face and one near a
    // corner, which the figure does not reach.
    auto const portrait = Await(Portray({nullptr, head}))->ReadPixels();
    EXPECT_EQ(portrait.Size(), (PixelSize{256, 256}));
    EXPECT_EQ(portrait.Pixel(128, 110).ToHexRgba(), head->DyeingColor().Source.Main.ToHexRgba());
    EXPECT_EQ(portrait.Pixel(2, 2), Color::Clear());
    EXPECT_THAT(HeldAssets(), IsEmpty());
}

TEST_F(Figures, APortraitThatCannotBeMadeLeavesNothingBehind)
{
    auto const roots = SceneObject::Roots().size();
    LogCapture const log(LogLevel::Error);
    EXPECT_FALSE(Await(Portray({m_parts->GetPart(901)})));
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("Head 파츠")));
    // Unlike the view, which leaves a missing part off, a portrait fails as a whole.
    EXPECT_FALSE(Await(Portray(DefaultsWith(HatWithoutAsset()))));
    EXPECT_EQ(log.Lines().back(), "애셋을 로드할 수 없습니다.(경로: Common/Gone_SkeletonData)");

    CancellationTokenSource const source;
    auto cancelled = Portray(m_parts->GetDefaultParts(female), source.Token());
    // Waits until some assets are held, so that the cancellation comes in the middle of loading
    // and there is something to release.
    StepUntil([&] { return HeldAssets().size() > 2; });
    source.Cancel();
    EXPECT_THROW(Await(std::move(cancelled)), OperationCanceled);
    EXPECT_THAT(HeldAssets(), IsEmpty());
    EXPECT_EQ(SceneObject::Roots().size(), roots);
}

}

}
