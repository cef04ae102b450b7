#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "ui/SpinnerPopup.h"
#include "ui/Toast_Mini.h"
#include "ui/UIScene.h"

#include <fmt/format.h>

namespace Plumvine
{

namespace
{

struct SampleParameter
{
    int Level = 1;
};

UI_VIEW(SampleScreen, SampleParameter, "Gallery/Frame/SampleScreen");
UI_VIEW(SamplePopup, SampleParameter, "Gallery/Frame/SamplePopup");

// Answers with its level, or passes on the answer of the scene that it opened.
class SampleScreen final : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIScene::OnSetup(parameter);
        auto const level = ParameterAs<SampleParameter>().Level;
        m_titleText->SetText(fmt::format("화면 {}", level));
        m_backButton->OnClick(this, [this] { Leave(); });
        m_deeperButton->OnClick(this, [this, level] { Run(AskAsync(level + 1)); });
        m_answerButton->OnClick(this, [this, level] { Leave(level); });
    }

    void OnClose() override { Leave(); }

private:
    Task<> AskAsync(int level)
    {
        if (auto const answer = co_await Service().ShowSceneUI<SampleScreen, int>({.Level = level}, {.AllowSameScene = true}))
            Leave(*answer);
    }

    Ref<Text> m_titleText;
    Ref<Button> m_backButton;
    Ref<Button> m_deeperButton;
    Ref<Button> m_answerButton;

    TRELLIS_DESCRIBE(SampleScreen, m_titleText, m_backButton, m_deeperButton, m_answerButton);
};

class SamplePopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIPopup::OnSetup(parameter);
        auto const level = ParameterAs<SampleParameter>().Level;
        m_titleText->SetText(fmt::format("팝업 {}", level));
        m_deeperButton->OnClick(this, [this, level] { Service().ShowPopupUI<SamplePopup>({.Level = level + 1}); });
        m_answerButton->OnClick(this, [this, level] { Service().ClosePopup(this, level); });
    }

    void OnClose() override { OnClickClose(); }

private:
    Ref<Text> m_titleText;
    Ref<Button> m_deeperButton;
    Ref<Button> m_answerButton;

    TRELLIS_DESCRIBE(SamplePopup, m_titleText, m_deeperButton, m_answerButton);
};

class ScreensPage final : public UIBase
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        m_askButton->OnClick(this, [this] { Run(ReportAsync(Service().ShowSceneUI<SampleScreen, int>())); });
        m_popupButton->OnClick(this, [this] { Run(AskPopupAsync()); });
        for (auto const type : EnumValues<SpinnerType>())
            m_spinnerButtons.at(static_cast<size_t>(type))->OnClick(this, [this, type] { Run(SpinAsync(type)); });
        m_toastButton->OnClick(this, [this] { Service().ShowToast("회원 코드를 복사했어요"); });
        m_barButton->OnClick(this, [this]
            { Run(m_bar->Show(true, "이메일 인증이 필요해요", "바로 가기", 3, {this, [this] { m_outcomeText->SetText("눌렀어요"); }})); });
    }

private:
    Task<> ReportAsync(Task<SceneResult<int>> opening)
    {
        auto const answer = co_await opening;
        if (answer)
            m_outcomeText->SetText(fmt::format("화면 {}의 답", *answer));
        else
            m_outcomeText->SetText(answer.Outcome() == SceneOutcome::NotOpened ? "열리지 않았어요" : "답 없이 돌아왔어요");
    }

    Task<> AskPopupAsync()
    {
        auto const answer = co_await SuppressCancellation(Service().ShowPopup<SamplePopup, int>({}, DestroyToken()));
        m_outcomeText->SetText(answer ? fmt::format("팝업 {}의 답", *answer) : "답 없이 닫혔어요");
    }

    Task<> SpinAsync(SpinnerType type)
    {
        m_outcomeText->SetText("기다리는 중");
        co_await SpinnerPopup::Run(Service(), [](CancellationToken token) { return Delay(2, std::move(token)); }, DestroyToken(), type);
        m_outcomeText->SetText("다 됐어요");
    }

    Ref<Button> m_askButton;
    Ref<Button> m_popupButton;
    std::vector<Ref<Button>> m_spinnerButtons;
    Ref<Button> m_toastButton;
    Ref<Button> m_barButton;
    Ref<Text> m_outcomeText;
    Ref<Toast_Mini> m_bar;

    TRELLIS_DESCRIBE(ScreensPage, m_askButton, m_popupButton, m_spinnerButtons, m_toastButton, m_barButton, m_outcomeText, m_bar);
};

TRELLIS_COMPONENT(SampleScreen);
TRELLIS_COMPONENT(SamplePopup);
TRELLIS_COMPONENT(ScreensPage);

}

}
