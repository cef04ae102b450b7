#pragma once

#include "core/Namespaces.h"

namespace Corvelle::UI
{

class UIScene;
class UIService;

class ISceneTransitionObserver
{
public:
    virtual ~ISceneTransitionObserver() = default;

    // There is no previous scene at the first opening.
    virtual void OnPush(UIService&, UIScene* /*previousScene*/, UIScene& /*scene*/) {}
    virtual void OnPop(UIService&, UIScene* /*scene*/, UIScene& /*nextScene*/) {}
};

// For a scene that starts work, or another transition, once it has been opened or returned to.
class ISceneTransitionCallback
{
public:
    virtual ~ISceneTransitionCallback() = default;

    virtual void OnTransitionEnd() = 0;
};

// For scenes and popups that answer the back key. A popup without it swallows the key.
class IUIControlHandler
{
public:
    virtual ~IUIControlHandler() = default;

    // A popup that says false lets the key through to what lies below.
    virtual bool CanHandleClose() const { return true; }
    virtual void OnClose() {}
};

class IMainternanceObserver
{
public:
    virtual ~IMainternanceObserver() = default;

    virtual void UpdateMainteranceStatus() = 0;
    virtual bool CheckMainternanceStatus() = 0;
};

}
