#pragma once

#include "engine/layout/Instantiate.h"
#include "engine/lists/RecyclingList.h"
#include "tests/engine/support/Touch.h"

namespace Trellis::Testing
{

// Puts the elements on a screen of 1080 x 1920 and gives the first T among them.
template<class T>
Ref<T> ShowElements(std::string_view elements)
{
    DefineLayout("Test/Row", R"(<Column height="100"/>)");
    return ShowOnCanvas(elements)->FindDown<T>();
}

// How far an object lies from the top or the left edge of the screen.
inline float TopOf(SceneObject const& object)
{
    return 1920 - object.WorldRect().Top();
}

inline float LeftOf(SceneObject const& object)
{
    return object.WorldRect().X;
}

inline std::vector<int> VisibleIndexes(RecyclingList const& list)
{
    std::vector<int> indexes;
    for (auto const& row : list.VisibleRows())
        indexes.push_back(row->ItemIndex());
    return indexes;
}

}
