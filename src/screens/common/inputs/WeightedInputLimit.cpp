/*
 * Holds an input field to a weighted length and shows the count. The count follows the shown text,
 * composition included, while the cut and the warning wait for a changed value.
 */
#include "screens/common/inputs/WeightedInputLimit.h"

#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/ComponentUtility.h"
#include "screens/common/inputs/ErrorMessage.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(WeightedInputLimit);

void WeightedInputLimit::Setup(InputField& field, int maxLength)
{
    using namespace ComponentUtility;
    constexpr float warningSeconds = 2;
    // Below the default priority of 0, so that this hint does not push aside an ordinary error
    // that is showing.
    constexpr int warningPriority = -1;

    // The field is captured by reference and must outlive these connections.
    auto const showCount = [this, &field, maxLength]
    {
        auto const kept = GetStringByLength(field.TextWithComposition(), maxLength);
        m_countText->SetText(GetString_CountMax(GetStringLengthByte(kept), maxLength));
    };
    showCount();
    field.TextShown.Connect(this, showCount);
    field.ValueChanged.Connect(this,
        [this, &field, maxLength](std::string const& text)
        {
            // Text that was cut fits the limit, so a signal raised by the cut itself ends here.
            if (GetStringLengthByte(text) <= maxLength)
                return;
            m_errorMessage->Show(UIService::GetString("COMMON_ERROR_WORD_LIMIT_GUIDE"), warningSeconds, warningPriority);
            field.SetText(GetStringByLength(text, maxLength));
        });
}

}
