#pragma once

#include "engine/objects/Object.h"
#include "foundation/records/ModelBase.h"

#include <string>

namespace Plumvine
{

// What the user has typed so far, shared by the sign-up and sign-in screens.
class LoginUserInputModel : public ModelBase
{
public:
    std::string const& GetEmail() const { return m_email; }
    void SetEmail(std::string email) { m_email = std::move(email); }
    std::string const& GetPassword() const { return m_password; }
    void SetPassword(std::string password) { m_password = std::move(password); }

private:
    std::string m_email;
    std::string m_password;
};

class ModelService : public Object
{
public:
    LoginUserInputModel& UserInput() { return m_userInput; }

private:
    LoginUserInputModel m_userInput;
};

}
