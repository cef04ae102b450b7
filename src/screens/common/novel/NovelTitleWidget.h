/*
 * Declares a title with an icon group, styled by its parameter at set-up and filled by updates.
 * Both flags start as false and are set by UpdateUI; an owner can read them, and SetActive applies
 * them to the scene.
 */
#pragma once

#include "engine/base/Color.h"
#include "engine/layout/StyleSheet.h"
#include "foundation/enums/ContentEnums.h"
#include "screens/common/novel/IConnectedObject.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct NovelTitleParameter
{
    int Size = 34;
    Trellis::Color Color = StyleSheet::Colour("soft");
    bool ApplyTruncate = true;
};

UI_VIEW(NovelTitleWidget, NovelTitleParameter, "UI/Widget/NovelTitleWidget");

class NovelTitleWidget final : public UIBase, public IConnectedObject
{
public:
    void OnSetup(UIParameter const&) override;
    // The title shows as it stands; SetMarkup then replaces it by one with tags, such as a highlighted keyword.
    void UpdateUI(std::string_view title, ContentStateType);
    void SetMarkup(std::string_view title);

    bool HasInfo() const override { return m_hasInfo; }
    // Tells of the content state alone: with a blank title it can be true while the icon is
    // hidden.
    bool HasIcon() const { return m_hasIcon; }
    void SetActive() override;

private:
    Ref<SceneObject> m_iconGroup;
    Ref<SceneObject> m_newIcon;
    Ref<SceneObject> m_updateIcon;
    Ref<Text> m_text;
    bool m_hasInfo = false;
    bool m_hasIcon = false;

    TRELLIS_DESCRIBE(NovelTitleWidget, m_iconGroup, m_newIcon, m_updateIcon, m_text)
};

}
