#pragma once

#include "foundation/tables/TableMgrBase.h"

#include <memory>
#include <vector>

namespace Plumvine
{

class AnimationFacialTable;
class AnimationMotionTable;
class BGEffectTable;
class BGMTable;
class BackgroundTable;
class CharacterAnimationTable;
class CoverImageTable;
class EpisodeTextPrinterTable;
class EpisodeTitleTable;
class IllustrationTable;
class PaletteTable;
class SafeAreaTable;
class ShopItemTable;
class SpineCustomPartsTable;
class SpineHeadPartsPositionTable;
class SpinePartsTable;
class SuggestedTagTable;
class UIForbiddenKeywordTable;
class UISceneTable;

// Owns the data tables. Include the header of each table that you read.
class AppTableMgr : public TableMgrBase
{
public:
    explicit AppTableMgr(Ref<AssetManagement::IAssetMgr>);
    ~AppTableMgr() override;

    // The two tables that are built in: safe areas and scene depths.
    void Preload();

    // The others, from downloaded content; they are empty until then. One that can't be had is logged and stays empty, while one that
    // is broken ends the load with a TableError.
    Task<> LoadTableAsync(std::string loadingMsg = {}) override;
    std::vector<TableTask> ContentTables() const;

    Plumvine::BackgroundTable& BackgroundTable() const { return *m_backgroundTable; }
    Plumvine::SpinePartsTable& SpinePartsTable() const { return *m_spinePartsTable; }
    Plumvine::SpineCustomPartsTable& SpineCustomPartsTable() const { return *m_spineCustomPartsTable; }
    Plumvine::SpineHeadPartsPositionTable& SpineHeadPartsPositionTable() const { return *m_spineHeadPartsPositionTable; }
    Plumvine::PaletteTable& PaletteTable() const { return *m_palettePartsTable; }
    Plumvine::CharacterAnimationTable& CharacterAnimationTable() const { return *m_characterAnimationTable; }
    Plumvine::AnimationFacialTable& AnimationFacialTable() const { return *m_animationFacialTable; }
    Plumvine::AnimationMotionTable& AnimationMotionTable() const { return *m_animationMotionTable; }
    Plumvine::SuggestedTagTable& SuggestedTagTable() const { return *m_suggestedTagTable; }
    Plumvine::BGMTable& BGMTable() const { return *m_backgroundMusicTable; }
    Plumvine::BGEffectTable& BGEffectTable() const { return *m_bgEffectTable; }
    Plumvine::SafeAreaTable& SafeAreaTable() const { return *m_safeareaTable; }
    Plumvine::CoverImageTable& CoverImageTable() const { return *m_coverImageTable; }
    Plumvine::UISceneTable& UISceneTable() const { return *m_uisceneTable; }
    Plumvine::EpisodeTextPrinterTable& TextPrinterTable() const { return *m_textPrinterTable; }
    Plumvine::UIForbiddenKeywordTable& ForbiddenKeywordTable() const { return *m_forbiddenkeywordTable; }
    Plumvine::IllustrationTable& IllustrationTable() const { return *m_illustrationTable; }
    Plumvine::EpisodeTitleTable& EpisodeTitleTable() const { return *m_episodeTitleTable; }
    Plumvine::ShopItemTable& ShopItemTable() const { return *m_shopItemTable; }

private:
    std::unique_ptr<Plumvine::BackgroundTable> m_backgroundTable;
    std::unique_ptr<Plumvine::SpinePartsTable> m_spinePartsTable;
    std::unique_ptr<Plumvine::SpineCustomPartsTable> m_spineCustomPartsTable;
    std::unique_ptr<Plumvine::SpineHeadPartsPositionTable> m_spineHeadPartsPositionTable;
    std::unique_ptr<Plumvine::PaletteTable> m_palettePartsTable;
    std::unique_ptr<Plumvine::CharacterAnimationTable> m_characterAnimationTable;
    std::unique_ptr<Plumvine::AnimationFacialTable> m_animationFacialTable;
    std::unique_ptr<Plumvine::AnimationMotionTable> m_animationMotionTable;
    std::unique_ptr<Plumvine::SuggestedTagTable> m_suggestedTagTable;
    std::unique_ptr<Plumvine::BGMTable> m_backgroundMusicTable;
    std::unique_ptr<Plumvine::BGEffectTable> m_bgEffectTable;
    std::unique_ptr<Plumvine::SafeAreaTable> m_safeareaTable;
    std::unique_ptr<Plumvine::CoverImageTable> m_coverImageTable;
    std::unique_ptr<Plumvine::UISceneTable> m_uisceneTable;
    std::unique_ptr<Plumvine::EpisodeTextPrinterTable> m_textPrinterTable;
    std::unique_ptr<Plumvine::UIForbiddenKeywordTable> m_forbiddenkeywordTable;
    std::unique_ptr<Plumvine::IllustrationTable> m_illustrationTable;
    std::unique_ptr<Plumvine::EpisodeTitleTable> m_episodeTitleTable;
    std::unique_ptr<Plumvine::ShopItemTable> m_shopItemTable;
};

}
