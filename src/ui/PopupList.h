#pragma once

#include "engine/tasks/TaskSource.h"
#include "ui/UIPopup.h"

#include <any>

namespace Corvelle::UI
{

// The open popups of the UI service, in the order of opening.
class PopupList : public Object
{
public:
    static constexpr int POPUP_BASE_SORTING_ORDER = 1000;

    explicit PopupList(Ref<UIService> service)
        : m_service(std::move(service))
    {
    }

    std::vector<Ref<UIPopup>> All() const;

    Ref<UIPopup> Open(ViewInfo const&, UIParameter);
    Task<std::any> OpenForAnswer(ViewInfo const&, UIParameter, CancellationToken const&, std::type_info const& answerType);

    // Without a result, whoever waits is cancelled.
    void Close(Ref<UIPopup> const&, std::any result = {});

    // False when the key is left for the scene.
    bool TakeBackKey() const;
    Ref<UIPopup> TopmostForBackKey() const;

private:
    struct PopupContext
    {
        Ref<UIPopup> Popup;
        TaskSource<std::any> Answer;
        std::type_info const* AnswerType = nullptr; // Null when nobody waits.
        CancellationRegistration OnCancel;
        CancellationRegistration OnDestroy;
        bool HasFixedOrder = false;
        bool IsOpening = true;
        bool IsCloseRequested = false;
    };

    using Context = std::shared_ptr<PopupContext>;

    void Open(ViewInfo const&, UIParameter, Context const&);
    void AddPopupContext(Context const&, int fixedOrder);
    void RemovePopupContext(Context const&);
    void Abandon(PopupContext const*);
    void RefreshTouches() const;

    Ref<UIService> m_service;
    std::vector<Context> m_popupContexts;
};

}
