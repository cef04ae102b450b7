#pragma once

#include "models/novels/NovelSettingModel.h"
#include "workshop/novels/selling/CountInputFieldView.h"
#include "workshop/novels/selling/UseMethodSettingsView.h"

namespace Plumvine::Workshop
{

struct FreeMethodSettingsViewParameter
{
};

class FreeMethodViewPresenter final : public Object
{
public:
    explicit FreeMethodViewPresenter(Ref<CountInputFieldViewPresenter> freeEpisodeCount);

    NovelSettingModel::FreeMethodModel Method() const;
    void SetMethod(NovelSettingModel::FreeMethodModel const&);

private:
    Ref<CountInputFieldViewPresenter> m_freeEpisodeCountInputFieldPresenter;
};

// How many of a novel's first episodes are free.
class FreeMethodView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    Ref<FreeMethodViewPresenter> Presenter() const { return m_presenter; }

private:
    Ref<UseMethodSettingsView> m_useMethodSettings;
    Ref<CountInputFieldView> m_freeEpisodeCountInputField;
    Owned<FreeMethodViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(FreeMethodView, m_useMethodSettings, m_freeEpisodeCountInputField);
};

}
