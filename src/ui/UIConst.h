#pragma once

#include "core/Namespaces.h"

namespace Corvelle::UI::UIConst
{

inline constexpr char RootName[] = "UIRoot";
inline constexpr char SceneCanvasName[] = "SceneCanvas";
inline constexpr char DefaultBack[] = "DefaultBack";
inline constexpr char SafeAreaName[] = "SafeArea";
inline constexpr int Layer = 1;
inline constexpr float ReferenceResolution_X = 1080;
inline constexpr float ReferenceResolution_Y = 1920;

}
