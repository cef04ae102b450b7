#pragma once

#include "screens/reading/novel/ContentNovelScreenPresenter.h"
#include "ui/UIBase.h"

namespace Trellis
{
class SpriteAtlas;
}

namespace Plumvine::Screens
{

class ListTopViewWidget;
class NovelAlertInfoWidget;

struct NovelTermsCardParameter
{
    int64_t NovelId = 0;
    Plumvine::TicketUseMethod TicketUseMethod = TicketUseMethod::None;
};

// The card on a novel's page: how far the novel is, what its tickets cost, and the reader's tickets and pass.
class NovelTermsCard final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void Render(ContentNovelScreenState::Initialized const&);

private:
    struct TicketPriceWidget
    {
        Ref<Text> m_rentalTicketPriceText;
        Ref<Text> m_possessionTicketPriceText;

        // False when it shows no price.
        bool Update(ContentNovelModel const&) const;
        void SetRentalTicketPriceText(int coinsPerRentalTicket, int rentalPeriodInDays) const;
        void SetPossessionTicketPriceText(int coinsPerPossessionTicket) const;

        TRELLIS_DESCRIBE(TicketPriceWidget, m_rentalTicketPriceText, m_possessionTicketPriceText);
    };

    struct OwnTicketCountWidget
    {
        Ref<SceneObject> m_container;
        Ref<Text> m_ownTicketCountText;
        Ref<Button> m_purchaseTicketButton;

        bool Update(ContentNovelScreenState::Initialized const&) const;
        void SetOwnTicketCountText(int ownTicketsCount) const;

        TRELLIS_DESCRIBE(OwnTicketCountWidget, m_container, m_ownTicketCountText, m_purchaseTicketButton);
    };

    void RenderPass(ContentNovelScreenState::Initialized const&);

    std::shared_ptr<SpriteAtlas> m_spriteAtlas;
    Ref<NovelAlertInfoWidget> m_episodeCount;
    Ref<NovelAlertInfoWidget> m_delayInfoWidget;
    Ref<NovelAlertInfoWidget> m_waitForFree; // It has no text and stays hidden.
    Ref<SceneObject> m_ticketSection;
    TicketPriceWidget m_ticketPrice;
    OwnTicketCountWidget m_ownTicketCount;
    Ref<SceneObject> m_passSection;
    Ref<ListTopViewWidget> m_passInfoWidget;

    TRELLIS_DESCRIBE(NovelTermsCard, m_spriteAtlas, m_episodeCount, m_delayInfoWidget, m_waitForFree, m_ticketSection, m_ticketPrice,
        m_ownTicketCount, m_passSection, m_passInfoWidget);
};

}
