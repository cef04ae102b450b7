#pragma once

#include "core/Shared.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Corvelle::UI
{
class StickyHeader;
}

namespace Plumvine::Screens
{

class AdapterContentDecorator;

struct UserEpisodeListViewParameter : SimpleListViewParameter
{
    Callback<ContentEpisodeModel const&> OnClick;
};

// The rows get the list's parameter.
using UserEpisodeListItemViewParameter = UserEpisodeListViewParameter;

struct LicenseLabel
{
    // Nothing for a licence that a row does not mention.
    static std::optional<LicenseLabel> Of(ContentLicenseStateModel const&);

    LocalKey Text;
    std::string_view Colour; // Its name in the styles.

    bool operator==(LicenseLabel const&) const = default;
};

// The episodes of a novel, below its description, which scrolls away, and the list's header, which stays at the top.
class ContentEpisodeListView final : public SimpleListView<Shared<ContentEpisodeModel>>
{
public:
    void OnSetup(UIParameter const&) override;

    // The description stays where it is, in view or not.
    void ScrollToFirstEpisode();

private:
    void LateUpdate() override;
    float DescriptionHeight() const;
    float ContentsHeaderHeight() const;

    Ref<AdapterContentDecorator> m_decorator;
    Ref<StickyHeader> m_listHeader;

    TRELLIS_DESCRIBE(ContentEpisodeListView, m_decorator, m_listHeader);
};

}
