#include "workshop/characters/figure/CharacterView.h"

#include "core/App.h"
#include "engine/drawing/Renderer.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/tween/Tween.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/CharacterAnimationTable.h"
#include "foundation/tables/SpinePartsTable.h"
#include "workshop/characters/figure/OutfitLoader.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CharacterView);

using Spine::CorvelleSkeletonAnimation;
using Spine::Const::TrackId::FACIAL;
using Spine::Const::TrackId::MOTION;

namespace
{

constexpr float cameraSeconds = 0.25f;

void Play(Ref<CorvelleSkeletonAnimation> const& character, AnimationMotionTableRowData const* given, bool sameCheck)
{
    auto const row = given ? *given : AnimationMotionTableRowData();
    if (character)
        character->PlayAnimation(row.enterMotionName, row.loopMotionName, row.exitMotionName, sameCheck, MOTION, true);
}

void Play(Ref<CorvelleSkeletonAnimation> const& character, AnimationFacialTableRowData const* given, bool sameCheck)
{
    auto const row = given ? *given : AnimationFacialTableRowData();
    if (character)
        character->PlayAnimation(row.enterFaceName, row.loopFaceName, row.exitFaceName, sameCheck, FACIAL, true);
}

}

void CharacterView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const screen = parameter.As<CharacterViewParameter>().ViewScreen;
    if (!m_skeletonAnimation)
    {
        m_skeletonAnimation = SceneObject::Create("SpineCharacter", &Node())->Add<CorvelleSkeletonAnimation>();
        m_outfitLoader = MakePresenter<OutfitLoader>(App::Get<AssetManagement::IAssetMgr>(), CachePolicy{RESOURCE_PROVIDER_CACHE_SIZE});
    }
    if (screen == CharacterViewParameter::Screen::POSITION_SETTING)
        OnMoveCameraSettingView(true);
    else
        MoveTo(true);
}

void CharacterView::SetBoneAssetPathByGenderType(CharacterGenderType gender)
{
    auto const row = App::Get<AppTableMgr>()->SpinePartsTable().GetBoneRowData(gender);
    m_boneAssetPath = row ? row->path : "";
}

Task<bool> CharacterView::EquipPartsAsync(List<CharacterPartItemModel> models, std::string faceName, std::string motionName)
{
    if (!m_skeletonAnimation)
        co_return false;
    auto const token = m_cancellationTokenSource.Restart(m_skeletonAnimation->DestroyToken());
    auto const outfit = co_await m_outfitLoader->LoadAsync(m_boneAssetPath, std::move(models), token);
    if (!outfit.Rig)
        co_return false;
    co_await Frame::AfterUpdates(token);

    // Dressing starts the animations afresh. Winding them on to where they were lets the figure breathe through the change.
    auto& character = *m_skeletonAnimation;
    auto const* const playing = character.Track(MOTION).Current();
    auto const seconds = playing ? playing->Time : 0;
    Dress(character, outfit);
    character.PlayAnimation(motionName, faceName);
    character.Advance(seconds);
    co_return true;
}

void CharacterView::PlayAnimation(CharacterAnimationTableRowData const& row)
{
    if (!m_skeletonAnimation)
        return;
    m_skeletonAnimation->PlayAnimation(row.enterMotionName, row.loopMotionName, row.exitMotionName, MOTION);
    m_skeletonAnimation->PlayAnimation(row.enterFaceName, row.loopFaceName, row.exitFaceName, FACIAL);
}

void CharacterView::PlayAnimation(AnimationMotionTableRowData const* motion, AnimationFacialTableRowData const* facial, bool sameCheck)
{
    Play(m_skeletonAnimation, motion, sameCheck);
    Play(m_skeletonAnimation, facial, sameCheck);
}

void CharacterView::PlayAnimation(AnimationMotionTableRowData const* motion)
{
    Play(m_skeletonAnimation, motion, true);
}

void CharacterView::PlayAnimation(AnimationFacialTableRowData const* facial)
{
    Play(m_skeletonAnimation, facial, true);
}

bool CharacterView::CheckMoveToWhole(CharacterPartCategory category)
{
    using enum CharacterPartCategory;
    return !(category >= Head && category <= Hair) && !(category >= Hat && category <= Ear);
}

void CharacterView::MoveTo(bool whole)
{
    auto const preset = whole ? AppSettings::MoveToZoomOutSettings() : AppSettings::MoveToZoomInSettings();
    MoveCamera(preset.position.XY(), preset.orthographicSize);
}

void CharacterView::OnMoveCameraSettingView(bool whole)
{
    auto const preset = whole ? AppSettings::ZoomOutSettings() : AppSettings::ZoomInSettings();
    MoveCamera(preset.position.XY(), preset.orthographicSize);
}

void CharacterView::MoveCamera(Vec2 centre, float orthographicSize)
{
    auto const set = [this](Vec3 camera)
    {
        m_cameraPosition = camera.XY();
        m_targetOrthographicSize = camera.Z;
        Node().InvalidateDrawing();
    };
    Vec3 const current{m_cameraPosition.X, m_cameraPosition.Y, m_targetOrthographicSize};
    Vec3 const target{centre.X, centre.Y, orthographicSize};
    auto const token = m_cameraSource.Restart();
    if (current != target && m_skeletonAnimation && m_skeletonAnimation->HasRig())
        Run(Tween::Value(current, target, cameraSeconds, set).Play(this, token));
    else
        set(target);
}

void CharacterView::ShowCharacter()
{
    if (m_skeletonAnimation)
        m_skeletonAnimation->Node().SetActive(true);
}

void CharacterView::HideCharacter()
{
    if (m_skeletonAnimation)
        m_skeletonAnimation->Node().SetActive(false);
}

void CharacterView::Draw(Renderer& renderer)
{
    auto const rect = Node().LocalRect();
    if (!m_skeletonAnimation || !m_skeletonAnimation->Node().IsActive() || rect.IsEmpty())
        return;

    auto const half = Vec2{rect.Width / rect.Height, 1} * m_targetOrthographicSize;
    auto const local = renderer.Transform();
    renderer.PushClip(rect);
    renderer.SetTransform(local * MapOnto(Rect::FromCorners(m_cameraPosition - half, m_cameraPosition + half), rect));
    m_skeletonAnimation->Paint(renderer);
    renderer.SetTransform(local);
    renderer.PopClip();
}

}
