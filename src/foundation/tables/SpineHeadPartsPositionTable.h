#pragma once

#include "foundation/tables/TableBase.h"

#include <functional>
#include <map>
#include <string>

namespace Plumvine
{

// The offsets of the facial bones, by the name of a head part.
struct SpineHeadPartsPositionTableRowData : TableRowData<std::string>
{
    float eyes = 0;
    float eyebrow = 0;
    float nose = 0;
    float mouth = 0;
    float beard = 0;

    std::map<std::string, float> SlotPosDic;

    void OnLoaded() override { SlotPosDic = {{"eyes", eyes}, {"eyebrow", eyebrow}, {"nose", nose}, {"mouth", mouth}, {"beard", beard}}; }

    TRELLIS_DESCRIBE_DERIVED(SpineHeadPartsPositionTableRowData, TableRowData<std::string>, eyes, eyebrow, nose, mouth, beard)
};

class SpineHeadPartsPositionTable : public TableBase<std::string, SpineHeadPartsPositionTableRowData>
{
public:
    using Receiver = std::function<void(std::string const& headName, std::map<std::string, float> const& bonePositions)>;

    // The skeletons get their offsets this way: of the heads that are loaded now, and again after every load.
    void SetBonePositionReceiver(Receiver receiver)
    {
        m_receiver = std::move(receiver);
        OnLoaded();
    }

private:
    void OnLoaded() override
    {
        if (!m_receiver)
            return;
        for (auto const& row : GetRowDataAll())
            m_receiver(row->index, row->SlotPosDic);
    }

    Receiver m_receiver;
};

}
