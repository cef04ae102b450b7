#pragma once

#include "engine/tasks/Task.h"
#include "ui/UIBase.h"
#include "workshop/characters/parts/CharacterPartItemModel.h"

namespace Plumvine
{
struct AnimationFacialTableRowData;
struct AnimationMotionTableRowData;
struct CharacterAnimationTableRowData;
}

namespace Plumvine::Spine
{
class CorvelleSkeletonAnimation;
}

namespace Plumvine::Workshop
{

class OutfitLoader;

struct CharacterViewParameter
{
    enum class Screen
    {
        CUSTOMIZING,
        POSITION_SETTING,
    };

    Screen ViewScreen = Screen::CUSTOMIZING; // Whose whole-body framing the view starts with.
};

// One moving character inside this element's rectangle: <CharacterView field="m_characterView" fill=""/>. The view paints the figure
// itself and leaves the stage and its camera to the player. A camera preset names the height that it shows; the width follows.
class CharacterView final : public UIBase
{
public:
    static constexpr int RESOURCE_PROVIDER_CACHE_SIZE = 40;

    void OnSetup(UIParameter const&) override;

    // For the next outfit.
    void SetBoneAssetPathByGenderType(CharacterGenderType);

    // The character changes all at once, when everything is loaded. A newer call cancels this one. An empty name plays nothing. False when
    // the rig is missing, which leaves the character as it was.
    Task<bool> EquipPartsAsync(List<CharacterPartItemModel> models, std::string faceName, std::string motionName);

    // A missing row has no animation but the exit of the one before.
    void PlayAnimation(CharacterAnimationTableRowData const&);
    void PlayAnimation(AnimationMotionTableRowData const*, AnimationFacialTableRowData const*, bool sameCheck);
    void PlayAnimation(AnimationMotionTableRowData const*);
    void PlayAnimation(AnimationFacialTableRowData const*);

    static bool CheckMoveToWhole(CharacterPartCategory);
    void MoveTo(CharacterPartCategory category) { MoveTo(CheckMoveToWhole(category)); }
    void MoveTo(bool whole);
    void OnMoveCameraSettingView(bool whole);

    // A hidden character also stands still.
    void ShowCharacter();
    void HideCharacter();

    // Empty before OnSetup.
    Ref<Spine::CorvelleSkeletonAnimation> Character() const { return m_skeletonAnimation; }

    void Draw(Renderer&) override;

private:
    void MoveCamera(Vec2 centre, float orthographicSize);

    Vec2 m_cameraPosition; // The point in the middle of the view.
    float m_targetOrthographicSize = 9; // Half the height that the view shows.
    std::string m_boneAssetPath;
    Ref<Spine::CorvelleSkeletonAnimation> m_skeletonAnimation;
    Owned<OutfitLoader> m_outfitLoader;
    CancellationTokenSource m_cancellationTokenSource; // Of the running equip.
    CancellationTokenSource m_cameraSource;
};

}
