/*
 * Declares a tab that carries an integer for its owner: Type hands back what OnSetup received, so
 * a tap can be traced to a value.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

UI_VIEW(NovelTabWidget, DefaultParameter, "UI/Widget/NovelTabWidget");

class NovelTabWidget final : public CorvelleBehaviour
{
public:
    void OnSetup(int type, std::string_view text, Callback<> onClick);

    int Type() const { return m_type; }
    void SetActive(bool isActive);

private:
    Ref<Button> m_button;
    Ref<Text> m_text;
    Ref<SceneObject> m_selectObject;
    int m_type = 0;

    TRELLIS_DESCRIBE(NovelTabWidget, m_button, m_text, m_selectObject)
};

}
