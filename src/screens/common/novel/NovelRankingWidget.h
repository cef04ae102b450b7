/*
 * Declares a row for a rank and its change, with one graphic for a climb and one for a fall; the
 * update takes both rankings and works out the change itself.
 */
#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

UI_VIEW(NovelRankingWidget, DefaultParameter, "UI/Widget/NovelRankingWidget");

class NovelRankingWidget final : public CorvelleBehaviour
{
public:
    // A previous ranking of 0 is a new entry.
    void UpdateUI(int ranking, int previousRanking);

private:
    Ref<Text> m_rankText;
    Ref<SceneObject> m_rankIcon;
    Ref<Graphic> m_upRank;
    Ref<Graphic> m_downRank;
    Ref<Text> m_changeRankAmountText;

    TRELLIS_DESCRIBE(NovelRankingWidget, m_rankText, m_rankIcon, m_upRank, m_downRank, m_changeRankAmountText)
};

}
