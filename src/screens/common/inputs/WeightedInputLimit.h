#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Plumvine::Screens
{

class ErrorMessage;

// Counts the weighted length of a field, and cuts with a warning what goes beyond the limit.
class WeightedInputLimit final : public Component
{
public:
    void Setup(InputField&, int maxLength);

private:
    Ref<Text> m_countText;
    Ref<ErrorMessage> m_errorMessage;

    TRELLIS_DESCRIBE(WeightedInputLimit, m_countText, m_errorMessage);
};

}
