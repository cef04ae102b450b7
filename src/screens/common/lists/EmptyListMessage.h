/*
 * A message with a text and two icons, all bound by the layout; Setup fills it and leaves just one
 * icon showing.
 */
#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

UI_VIEW(EmptyListMessage, DefaultParameter, "UI/Widget/EmptyListMessage");

class EmptyListMessage final : public CorvelleBehaviour
{
public:
    void Setup(bool useWorkshop, std::string_view text);

private:
    Ref<SceneObject> m_workshopEmptyIcon;
    Ref<SceneObject> m_libraryEmptyIcon;
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(EmptyListMessage, m_workshopEmptyIcon, m_libraryEmptyIcon, m_text)
};

}
