#include "api/comments/CommentCalls.h"
#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "screens/common/ComponentUtility.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/reading/report/ReportHelper.h"
#include "screens/reading/report/ReportParameter.h"
#include "screens/reading/report/ReportToggleItem.h"
#include "screens/reading/report/SmoothScrollTo.h"
#include "ui/SoftKeyboardArea.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

namespace
{

constexpr int MAX_CONTENTS_LENGTH = 50;

// The server knows a reason by its place in this list.
constexpr std::array ToggleNames{"NOVEL_TEXT_COMMENT_REPORT_AD", "NOVEL_TEXT_COMMENT_REPORT_INSULT", "NOVEL_TEXT_COMMENT_REPORT_ILLEGAL",
    "NOVEL_TEXT_COMMENT_REPORT_PERSONAL", "NOVEL_TEXT_COMMENT_REPORT_LEWD", "NOVEL_TEXT_COMMENT_REPORT_SPOILER",
    "NOVEL_TEXT_COMMENT_REPORT_ETCETERA", "NOVEL_TEXT_INFRINGE_COPYRIGHT", "NOVEL_TEXT_ILLEGAL_VIDEO_CIRCULATE"};
constexpr int freeTextReason = 6;

}

// Reports a novel or a comment, and leaves whatever the server answers.
class ReportScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void ShowSubject(ReportParameter const&);
    void CreateReasons();
    void OnKeyboardRaised();
    Task<> ReportAsync();
    Task<ErrorCode> SendAsync(int reason, std::string message);

    Ref<SceneObject> m_contentContainer;
    Ref<SmoothScrollTo> m_smoothScroll;
    Ref<Text> m_novelNameText;
    Ref<Text> m_writerNameText;
    Ref<SceneObject> m_contentsContainer;
    Ref<Text> m_contentsText;
    Ref<SceneObject> m_toggleGroup;
    Ref<Button> m_reportButton;
    std::vector<Ref<ReportToggleItem>> m_toggleList;
    bool m_isReporting = false;

    TRELLIS_DESCRIBE(ReportScreen, m_contentContainer, m_smoothScroll, m_novelNameText, m_writerNameText, m_contentsContainer,
        m_contentsText, m_toggleGroup, m_reportButton);
};

TRELLIS_COMPONENT(ReportScreen);

void ReportScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "NOVEL_TEXT_COMMENT_REPORT"});
    ShowSubject(ParameterAs<ReportParameter>());
    CreateReasons();
    m_reportButton->OnClick(this, [this] { Run(ReportAsync()); });

    SoftKeyboardOffset::ApplyHandler(m_contentContainer.Get());
    if (auto const keyboard = Node().FindUp<SoftKeyboardArea>())
        keyboard->OnKeyboardRaised.Connect(this, [this] { OnKeyboardRaised(); });
}

void ReportScreen::ShowSubject(ReportParameter const& report)
{
    m_novelNameText->SetText(report.NovelName);
    m_writerNameText->SetText(IsEmptyOrWhiteSpace(report.WriterName) ? GetString("NOVEL_TEXT_NICKNAME_SECESSION") : report.WriterName);
    m_contentsContainer->SetActive(report.Type == ReportedType::COMMENT);
    auto const beginning = ComponentUtility::GetStringByLength(report.Contents, MAX_CONTENTS_LENGTH);
    m_contentsText->SetText(beginning == report.Contents ? beginning : GetString("NOVEL_TEXT_COMMENT_REPORT_SUBJECT", beginning));
}

void ReportScreen::CreateReasons()
{
    for (int index = 0; auto const* const name : ToggleNames)
    {
        auto const* const layout = index == freeTextReason ? "Screens/Comment/ReportToggleItemEtc" : "Screens/Comment/ReportToggleItem";
        m_toggleList.push_back(Instantiate<ReportToggleItem>(layout, m_toggleGroup.Get()));
        m_toggleList.back()->Init(index, name, index == 0);
        ++index;
    }
}

void ReportScreen::OnKeyboardRaised()
{
    constexpr float seconds = 0.15f;
    if (m_toggleGroup->FindDown<InputField>()->IsFocused())
        m_smoothScroll->Play(0, seconds);
}

Task<> ReportScreen::ReportAsync()
{
    auto const selected = std::ranges::find_if(m_toggleList, [](auto const& item) { return item->MyToggle().IsOn(); });
    if (m_isReporting || selected == m_toggleList.end())
        co_return;
    auto const freeText = selected->As<ReportToggleItemEtc>();
    auto const message = freeText ? freeText->InputFieldText() : "";
    if (freeText && IsEmptyOrWhiteSpace(message))
    {
        freeText->ResetInputText();
        co_return Service().ShowToast(GetString("NOVEL_TEXT_COMMENT_REPORT_SAVE_UNABLE"));
    }

    auto const reporting = Hold(m_isReporting);
    auto const code = co_await ShowBusy(SendAsync((*selected)->MyIndex(), message));
    if (code == ErrorCode::OK)
        Service().ShowToast(GetString("NOVEL_TEXT_COMMENT_REPORT_SAVE_COMPLETE"));
    if (IsDestroyed())
        co_return;
    if (code == ErrorCode::OK || ReportHelper::ShowErrorPopup(*this, code))
        Leave();
}

Task<ErrorCode> ReportScreen::SendAsync(int reason, std::string message)
{
    auto const& report = ParameterAs<ReportParameter>();
    if (report.Type == ReportedType::NOVEL)
    {
        auto const answer = co_await App::Get<Services::ContentService>()->ReportContentNovel(report.Id, reason, std::move(message));
        co_return answer.IsOk() ? ErrorCode::OK : answer.Error();
    }
    auto const answer = co_await Network::WebServiceHelper::ReportCommentAPI(report.Id, reason, std::move(message));
    co_return answer.IsOk() ? ErrorCode::OK : answer.Error().Code;
}

}
