/*
 * Lets the author set how many episodes are free. The view sets up the guide texts and a count
 * field, then gives the field's presenter to its own. That presenter stores no count of its own
 * but reads and writes the one in the field, so the model and the display cannot drift apart.
 */
#include "workshop/novels/selling/FreeMethodView.h"

#include "engine/layout/ComponentRegistry.h"
#include "workshop/novels/selling/NovelSettingScreenPresenter.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(FreeMethodView);

FreeMethodViewPresenter::FreeMethodViewPresenter(Ref<CountInputFieldViewPresenter> freeEpisodeCount)
    : m_freeEpisodeCountInputFieldPresenter(std::move(freeEpisodeCount))
{
}

NovelSettingModel::FreeMethodModel FreeMethodViewPresenter::Method() const
{
    return {m_freeEpisodeCountInputFieldPresenter->Count.Value()};
}

void FreeMethodViewPresenter::SetMethod(NovelSettingModel::FreeMethodModel const& method)
{
    // The value is set as given; only a typed entry or the field's start value is held to the
    // limits. The field shows it through its subscription to the count.
    m_freeEpisodeCountInputFieldPresenter->Count.Set(method.FreeEpisodeCount);
}

void FreeMethodView::OnSetup(UIParameter const& parameter)
{
    using Limits = NovelSettingScreenPresenter;
    UIBase::OnSetup(parameter);
    // The second guide line names the same minimum that the field enforces below, so both follow
    // one constant.
    m_useMethodSettings->OnSetup(UseMethodSettingsViewParameter{
        .TitleLocalKey = "WORKSHOP_TEXT_SET_FREE_EPISODE",
        .DescriptionTextBuilders = {CreateTextBuilder("WORKSHOP_TEXT_FREE_EPISODE_GUIDE_FIRST"),
            CreateTextBuilder({"WORKSHOP_TEXT_FREE_EPISODE_GUIDE_SECOND", Limits::MIN_FREE_EPISODE_COUNT})},
    });
    // No prefix key is given, so the field hides its prefix text.
    m_freeEpisodeCountInputField->OnSetup(CountInputFieldViewParameter{
        .Value = Limits::DEFAULT_FREE_EPISODE_COUNT,
        .MinValue = Limits::MIN_FREE_EPISODE_COUNT,
        .MaxValue = Limits::MAX_FREE_EPISODE_COUNT,
        .PostfixLocalKey = "WORKSHOP_TEXT_FREE_EPISODE",
        .UnderValueMessageLocalKey = "WORKSHOP_TEXT_SET_UNABLE_TOAST",
        .OverValueMessageLocalKey = "WORKSHOP_TEXT_SET_FREE_EPISODE_MAXIMUM",
    });
    // This must follow the setup of the field, which is where the field's presenter is created.
    m_presenter = MakePresenter<FreeMethodViewPresenter>(m_freeEpisodeCountInputField->Presenter());
}

}
