#pragma once

#include "tests/api/support/TestServer.h"
#include "tests/ui/support/UIFixture.h"

namespace Plumvine::Testing
{

using namespace Trellis::Testing;

// All services of the app over a development server, with haru signed in. Every text key stands for itself.
class SignedInFixture : public UI::Testing::UIFixture
{
protected:
    SignedInFixture();

    // The requests so far are forgotten.
    void SignIn(std::string const& email);

    TestServer m_server;

private:
    std::vector<Owned<Object>> m_repositories;
};

}
