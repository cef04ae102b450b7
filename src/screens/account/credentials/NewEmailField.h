#pragma once

#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/AccountEnums.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class BasicInputFieldWidget;

struct NewEmailFieldParameter
{
    std::string PlaceholderText;
    Callback<EmailValidationState> OnStateChanged; // At every edit, and with the answer of a check.
};

// The field for an address that the account is to get. Its button asks the server whether the address is free.
class NewEmailField final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    std::string const& Address() const;
    void ClearField();

private:
    bool Judge();
    Task<> OnClickEmailDuplicationCheck(std::string email);
    // Whether the address is free. An answer about one that was edited meanwhile is dropped.
    Task<bool> CheckEmailDuplicationAsync(std::string email, CancellationToken);

    Ref<BasicInputFieldWidget> m_inputField;
    bool m_isChecking = false;

    TRELLIS_DESCRIBE(NewEmailField, m_inputField);
};

}
