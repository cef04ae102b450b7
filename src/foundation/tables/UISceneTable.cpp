#include "foundation/tables/UISceneTable.h"

#include "engine/base/Ascii.h"

namespace Plumvine
{

UISceneTable::Row UISceneTable::GetUISceneData(UISceneType type) const
{
    auto const found = m_uisceneList.find(type);
    return found == m_uisceneList.end() ? nullptr : found->second;
}

bool UISceneTable::CheckUISceneDepth(std::string_view sceneType1, std::string_view sceneType2) const
{
    auto const first = RowNamed(sceneType1);
    auto const second = RowNamed(sceneType2);
    return first && second && first->Depth == second->Depth;
}

void UISceneTable::OnLoaded()
{
    m_uisceneList.clear();
    for (auto const& row : GetRowDataAll())
    {
        if (!m_uisceneList.emplace(row->SceneType, row).second)
            throw TableError("two rows have the scene type " + ToString(row->SceneType));
    }
}

UISceneTable::Row UISceneTable::RowNamed(std::string_view sceneType) const
{
    if (auto const type = ParseEnum<UISceneType>(sceneType))
        return GetUISceneData(*type);
    auto const number = ParseNumber<int>(sceneType);
    return number ? GetUISceneData(static_cast<UISceneType>(*number)) : nullptr;
}

}
