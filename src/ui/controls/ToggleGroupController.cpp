/*
 * Moves the selection by telling listeners that the old value is off and then that the new one is
 * on, with the new value already stored.
 */
#include "ui/controls/ToggleGroupController.h"

#include "engine/base/Guards.h"
#include "engine/base/Log.h"

namespace Corvelle::UI
{

void DefaultToggleGroupController::SetSelected(int value, bool isOn)
{
    if (!isOn)
        return;
    if (m_isUpdating)
    {
        Log::Error("이벤트 실행 중에 호출할 수 없습니다.");
        return;
    }

    auto const updating = Hold(m_isUpdating);
    OnValueChanged(std::exchange(m_selectedValue, value), false);
    OnValueChanged(value, true);
}

}
