#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/common/SimpleExpansionPanelWidget.h"
#include "screens/common/content/DescriptionView.h"
#include "screens/common/content/OwnCoinButtonView.h"
#include "screens/common/inputs/BasicInputFieldWidget.h"
#include "screens/common/inputs/ErrorMessage.h"
#include "screens/common/inputs/WarningMessageWidget.h"
#include "screens/common/lists/EmptyListMessage.h"
#include "screens/common/lists/ListTitle.h"
#include "screens/common/lists/ListTopViewWidget.h"
#include "screens/common/navigation/CommonTopView.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

namespace
{

class WidgetsPage final : public UIBase
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        FillTopViews();
        FillForm();
        FillButtons();
        FillHeaders();
        FillCards();
    }

private:
    void FillTopViews()
    {
        m_topViews[0]->OnSetup(CommonTopViewUIParameter{.TitleText = "PREMIUM_MENU_TITLE",
            .BackButton = {.Enable = false},
            .RightButtons = {{Icon68Type::SHOP, Toast("상점")}, {Icon68Type::SEARCH, Toast("검색")}}});
        m_topViews[1]->OnSetup(CommonTopViewUIParameter{.TitleText = "푸른 궁의 기록관, 그리고 사라진 마지막 장에 관한 긴 이야기",
            .NeedLocalizeTitle = false,
            .RightButtons = {{Icon68Type::OPTION, Toast("더 보기")}}});
        Subject<SideTextButtonState> const state;
        m_topViews[2]->OnSetup(CommonTopViewUIParameter{.TitleText = "WORKSHOP_TEXT_MAKE_EPISODE",
            .LeftButtons = {{Icon68Type::INFORMATION, Toast("안내")}, {Icon68Type::PLAY, Toast("미리보기")}},
            .SideTextButtonParam
            = SideTextButtonWidgetParameter{.ButtonText = "저장", .Binder = state.Values(), .OnClick = Toast("저장했어요")}});
        state.Emit({.ErrorCheck = true});
    }

    void FillForm()
    {
        m_inputs[0]->OnSetup(BasicInputFieldWidgetParameter{.SlashColor = UIColorType::COLOR_FE3967,
            .ShowBottomLine = true,
            .PlaceholderText = "이메일",
            .TextButton = {true, "중복 확인", {this, [this](auto const&) { m_warning->SetMessage("REGISTER_ERROR_DUPLICATED_EMAIL"); }}},
            .OnValueChanged = [](auto const& text) { return text.find('@') != std::string::npos; }});
        m_inputs[0]->UpdateUI_TextButton(false);
        m_inputs[1]->OnSetup(BasicInputFieldWidgetParameter{.InputFieldType = InputContentType::Password,
            .SlashColor = UIColorType::COLOR_25C6D4,
            .ShowBottomLine = true,
            .PlaceholderText = "비밀번호\n<size=30>영문, 숫자, 특수 문자를 섞어 16자까지</size>",
            .CountText = {true, 16},
            .OnErrorOverFlow = {this, [this] { m_error->Show(GetString("COMMON_ERROR_WORD_LIMIT_GUIDE"), 2, -1); }}});
        m_warning->OnSetup({});
    }

    void FillButtons()
    {
        for (auto const style : EnumValues<CommonButtonStyle>())
        {
            UIService::Load<CommonButtonWidget>(m_buttons.Get())
                ->OnSetup(CommonButtonWidgetParameter{
                    .Style = style, .MainText = "이어보기", .SubText = "12화", .OnClick = Toast(ToString(style))});
        }
    }

    void FillHeaders()
    {
        m_headers[0]->OnSetup(ListTopViewWidgetParameter{.MoreButton = {.Enable = true, .OnClick = Toast("더보기")}});
        m_headers[0]->UpdateUI_Title("최근 읽은 작품");
        m_headers[1]->OnSetup(
            ListTopViewWidgetParameter{.IconParam = {SpriteAtlas::Load("Icons/Icon32"), Icon32Type::COIN, UIColorType::COLOR_FE3967},
                .RightText = {true, {.FontSize = 34, .TextLine = 1, .FontColor = Color::FromRgb(0x82828E)}},
                .TextButton = {true, "정산하기", Toast("정산")}});
        m_headers[1]->UpdateUI_Title("포인트", "이번 달");
        m_headers[1]->UpdateUI_RightText("12,400");

        m_titles[0]->UpdateUI("총 86화", "", Toast("최신화부터"), Toast("첫 화부터"));
        m_titles[1]->UpdateUI("배경 음악", "다음 장면까지 이어져요", Callback<bool>(), true);
        m_titles[2]->UpdateUI("일러스트", "", "모두 보기", Toast("일러스트"));
    }

    void FillCards()
    {
        for (auto const type : EnumValues<OwnCoinButtonType>())
        {
            auto const card = UIService::Load<OwnCoinButtonView>(m_coinCards.Get());
            card->OnSetup(OwnCoinButtonViewParameter{type});
            card->SetCoinCount(type == OwnCoinButtonType::None ? std::nullopt : std::optional(1240));
        }
        m_panel->OnSetup(SimpleExpansionPanelWidgetParameter{"환불은 어떻게 하나요?", {30, 0, Color::FromRgb(0xB3B3C0)}});
        m_panel->UpdateUI_TextBox(
            "구매한 날부터 7일 안에, 쓰지 않은 이용권은 고객 센터에서 돌려받을 수 있어요. 이미 쓴 이용권은 돌려받을 수 없어요.");
        m_description->OnSetup(DescriptionViewParameter{DescriptionViewParameter::CreateTextBuilders(
            {"NOVEL_TEXT_TICKET_PURCHASE_GUIDE_FIRST", "NOVEL_TEXT_TICKET_PURCHASE_GUIDE_SECOND"})});
        m_emptyMessage->Setup(true, "아직 쓴 작품이 없어요");
    }

    Callback<> Toast(std::string text)
    {
        return {this, [this, text] { Service().ShowToast(text); }};
    }

    std::vector<Ref<CommonTopView>> m_topViews;
    std::vector<Ref<BasicInputFieldWidget>> m_inputs;
    Ref<WarningMessageWidget> m_warning;
    Ref<ErrorMessage> m_error;
    Ref<SceneObject> m_buttons;
    std::vector<Ref<ListTopViewWidget>> m_headers;
    std::vector<Ref<ListTitle>> m_titles;
    Ref<SceneObject> m_coinCards;
    Ref<SimpleExpansionPanelWidget> m_panel;
    Ref<DescriptionView> m_description;
    Ref<EmptyListMessage> m_emptyMessage;

    TRELLIS_DESCRIBE(WidgetsPage, m_topViews, m_inputs, m_warning, m_error, m_buttons, m_headers, m_titles, m_coinCards, m_panel,
        m_description, m_emptyMessage)
};

TRELLIS_COMPONENT(WidgetsPage);

}

}
