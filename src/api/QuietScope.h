#pragma once

#include "core/Namespaces.h"

namespace Plumvine::Network::WebServiceHelper
{

// While one lives, failures of the requests that are made open no dialog, unless the sign-in is over.
class QuietScope
{
public:
    QuietScope();
    QuietScope(QuietScope const&) = delete;
    QuietScope& operator=(QuietScope const&) = delete;
    ~QuietScope();

    static bool IsOpen();

private:
    bool m_wasQuiet;
};

// For a refresh that the app can do without. It covers what the call requests before it returns, so before its first wait.
auto Quietly(auto const& call)
{
    QuietScope const scope;
    return call();
}

}
