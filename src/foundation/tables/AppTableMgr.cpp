#include "foundation/tables/AppTableMgr.h"

#include "engine/base/Log.h"
#include "engine/storage/Resources.h"
#include "engine/tasks/Combinators.h"
#include "foundation/assets/IAssetMgrExtensions.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "foundation/tables/CharacterAnimationTable.h"
#include "foundation/tables/CoverImageTable.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "foundation/tables/IllustrationTable.h"
#include "foundation/tables/PaletteTable.h"
#include "foundation/tables/SafeAreaTable.h"
#include "foundation/tables/ShopItemTable.h"
#include "foundation/tables/SpineCustomPartsTable.h"
#include "foundation/tables/SpineHeadPartsPositionTable.h"
#include "foundation/tables/SpinePartsTable.h"
#include "foundation/tables/SuggestedTagTable.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "foundation/tables/UISceneTable.h"

namespace Plumvine
{

namespace
{

std::string AssetIdOf(TableTask const& task)
{
    return "Tables/" + task.Version + "/" + task.Name;
}

}

AppTableMgr::AppTableMgr(Ref<AssetManagement::IAssetMgr> assetMgr)
    : TableMgrBase(std::move(assetMgr))
    , m_backgroundTable(std::make_unique<Plumvine::BackgroundTable>())
    , m_spinePartsTable(std::make_unique<Plumvine::SpinePartsTable>())
    , m_spineCustomPartsTable(std::make_unique<Plumvine::SpineCustomPartsTable>())
    , m_spineHeadPartsPositionTable(std::make_unique<Plumvine::SpineHeadPartsPositionTable>())
    , m_palettePartsTable(std::make_unique<Plumvine::PaletteTable>())
    , m_characterAnimationTable(std::make_unique<Plumvine::CharacterAnimationTable>())
    , m_animationFacialTable(std::make_unique<Plumvine::AnimationFacialTable>())
    , m_animationMotionTable(std::make_unique<Plumvine::AnimationMotionTable>())
    , m_suggestedTagTable(std::make_unique<Plumvine::SuggestedTagTable>())
    , m_backgroundMusicTable(std::make_unique<Plumvine::BGMTable>())
    , m_bgEffectTable(std::make_unique<Plumvine::BGEffectTable>())
    , m_safeareaTable(std::make_unique<Plumvine::SafeAreaTable>())
    , m_coverImageTable(std::make_unique<Plumvine::CoverImageTable>())
    , m_uisceneTable(std::make_unique<Plumvine::UISceneTable>())
    , m_textPrinterTable(std::make_unique<Plumvine::EpisodeTextPrinterTable>())
    , m_forbiddenkeywordTable(std::make_unique<Plumvine::UIForbiddenKeywordTable>())
    , m_illustrationTable(std::make_unique<Plumvine::IllustrationTable>())
    , m_episodeTitleTable(std::make_unique<Plumvine::EpisodeTitleTable>())
    , m_shopItemTable(std::make_unique<Plumvine::ShopItemTable>())
{
}

AppTableMgr::~AppTableMgr() = default;

void AppTableMgr::Preload()
{
    for (auto const& task : {TableTask{&SafeAreaTable(), "TB_SafeArea"}, TableTask{&UISceneTable(), "TB_UIScene"}})
    {
        auto const path = "Tables/" + task.Name + ".json";
        if (Resources::Exists(path))
            Load(*task.Table, path, Resources::ReadText(path), task.Append);
        else
            Log::Error("테이블 애셋을 로드할 수 없습니다.(테이블 이름: {})", task.Name);
    }
}

Task<> AppTableMgr::LoadTableAsync(std::string)
{
    auto const readAsync
        = [this](TableTask const& task) { return AssetManagement::IAssetMgrExtensions::GetTextAsync(m_assetMgr, AssetIdOf(task)); };
    auto const tryLoad = [](TableTask const& task, std::optional<std::string> const& text)
    {
        if (text)
            Load(*task.Table, AssetIdOf(task), *text, task.Append);
        return text.has_value();
    };

    // The tables are filled one after another, but their files are read ahead: each would else add a frame to the launch.
    auto const tasks = ContentTables();
    std::vector<Task<std::optional<std::string>>> reads;
    std::ranges::transform(tasks, std::back_inserter(reads), readAsync);
    auto const texts = co_await WhenAll(std::move(reads));

    std::vector<TableTask> retries;
    for (size_t index = 0; index < tasks.size(); ++index)
    {
        if (!tryLoad(tasks[index], texts[index]))
            retries.push_back(tasks[index]);
    }
    for (auto const& task : retries)
    {
        if (!tryLoad(task, co_await readAsync(task)))
            Log::Error("테이블 애셋을 로드할 수 없습니다.(Id: {})", AssetIdOf(task));
    }
}

std::vector<TableTask> AppTableMgr::ContentTables() const
{
    return {
        {&BackgroundTable(), "TB_Background"},
        {&SpinePartsTable(), "TB_SpineParts"},
        {&SpineCustomPartsTable(), "TB_SpineCustomParts"},
        {&SpineHeadPartsPositionTable(), "TB_SpineHeadPartsPosition"},
        {&PaletteTable(), "TB_Palette"},
        {&CharacterAnimationTable(), "TB_CharacterAnimation"},
        {&AnimationFacialTable(), "TB_AnimationFacial"},
        {&AnimationMotionTable(), "TB_AnimationMotion"},
        {&SuggestedTagTable(), "TB_SuggestedTag"},
        {&BGMTable(), "TB_BGM"},
        {&BGEffectTable(), "TB_BGEffect"},
        {&CoverImageTable(), "TB_CoverImage"},
        {&TextPrinterTable(), "TB_EpisodeTextPrinter"},
        {&ForbiddenKeywordTable(), "TB_ForbiddenWord"},
        {&IllustrationTable(), "TB_Illustration"},
        {&EpisodeTitleTable(), "TB_EpisodeTitle"},
        {&ShopItemTable(), "TB_ShopItem"},
    };
}

}
