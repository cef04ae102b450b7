/*
 * Declares the identity row, whose look depends on a single flag in its parameter.
 */
#pragma once

#include "engine/format/DateTime.h"
#include "screens/account/menu/MenuButtonItem.h"

namespace Plumvine::Screens
{

// The row that invites to verify the identity, or tells until when it is verified.
class MenuButtonItem_Identity final : public MenuButtonItem
{
public:
    struct IdentityParameter : MenuButtonItemParameter
    {
        // True shows the completed part; false shows the invitation and its arrow.
        bool IsVertify = false;
        std::string ReadTextKey;
        std::string CompletedTextKey;
        std::string ExpireTextKey;
        // Has no effect when ExpireTextKey is blank, as the label is then skipped.
        DateTimeOffset ExpireDate;
    };

    void OnLocalize() override;
    // Redraws the row from its parameter; OnLocalize does so after the base labels.
    void Reset();

private:
    Ref<Text> m_readText;
    Ref<Text> m_completedText;
    Ref<Text> m_expireText;
    Ref<SceneObject> m_ReadObject;
    Ref<SceneObject> m_CompletedObject;
    Ref<SceneObject> m_arrowObject;

    TRELLIS_DESCRIBE(MenuButtonItem_Identity, m_readText, m_completedText, m_expireText, m_ReadObject, m_CompletedObject, m_arrowObject);
};

}
