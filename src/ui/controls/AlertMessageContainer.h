#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"

#include <string_view>

namespace Corvelle::UI
{

// The warning line under an input. Its layout is "UI/Widget/AlertMessageContainer".
class AlertMessageContainer : public CorvelleBehaviour
{
public:
    // An empty message hides the line. With autoHide it goes after two seconds.
    void UpdateMessage(std::string_view message, bool autoHide = true);

    // Lets a field show its error outline for as long as the line shows.
    Signal<bool> ShownChanged;

protected:
    void OnCreated() override;
    void Update() override;

private:
    Ref<Text> m_alertText;
    float m_tick = 0;
    bool m_start = false;
    bool m_hasMessage = false;

    TRELLIS_DESCRIBE(AlertMessageContainer, m_alertText)
};

}
