#pragma once

#include "foundation/enums/UIEnums.h"
#include "foundation/tables/TableBase.h"

#include <map>
#include <string>

namespace Plumvine
{

struct UISceneTableRowData : TableRowData<int>
{
    UISceneType SceneType = UISceneType::Start;
    int Depth = 0;
    std::string ScenePath;

    TRELLIS_DESCRIBE_DERIVED(UISceneTableRowData, TableRowData<int>, SceneType, Depth, ScenePath)
};

class UISceneTable : public TableBase<int, UISceneTableRowData>
{
public:
    Row GetUISceneData(UISceneType) const;

    // Whether two screens, given by the names of their classes, are main screens of one depth: these replace each other.
    bool CheckUISceneDepth(std::string_view sceneType1, std::string_view sceneType2) const;

private:
    void OnLoaded() override;
    Row RowNamed(std::string_view sceneType) const;

    std::map<UISceneType, Row> m_uisceneList;
};

}
