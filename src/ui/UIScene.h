#pragma once

#include "ui/UIBase.h"
#include "ui/UIInterfaces.h"

#include <any>

namespace Corvelle::UI
{

class UIPopup;

// A full screen on the service's stack.
class UIScene : public UIBase
{
public:
    // What becomes of the scene when another is opened over it.
    TRELLIS_NESTED_ENUM(HideType, int, Hide, Destroy);

    HideType HideOption() const { return m_hideOption; }
    std::string_view ClassName() const;

    // Goes back from this scene and never from another: at once when it is on view, else as soon as it is and no transition runs.
    void Leave() { LeaveWith({}); }

    // After a first load that failed. Nobody is told of a failure behind another scene, and the return loads again.
    void LeaveUnloaded();

    // Whether something that its user has made here would be lost with the window, which then asks before it closes.
    virtual bool HasUnsavedChanges() const { return false; }
    // Writes what this device can keep of that.
    virtual void KeepChanges() {}
    // The back key's own question about that, while it is open.
    Ref<UIPopup> const& LeaveQuestion() const { return m_leaveQuestion; }

    // The result is of exactly the type that the opener awaits.
    template<class T>
    void Leave(T result)
    {
        LeaveWith(std::move(result));
    }

protected:
    Ref<UIPopup> m_leaveQuestion;

private:
    friend class SceneStack;

    void LeaveWith(std::any result);

    HideType m_hideOption = HideType::Hide;
    bool m_playsEntrance = true; // Off for scenes that continue the picture of the one before.
    bool m_isTab = false; // Has the bottom bar, which must stand still when one tab follows another.
    std::optional<std::any> m_pendingLeave;

    TRELLIS_DESCRIBE(UIScene, m_hideOption, m_playsEntrance, m_isTab);
};

}
