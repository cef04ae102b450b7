#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Screens
{

// A child of a list that scrolls with the rows as if it were the first or the last of them. It is as broad as the list and as long as it
// measures, and takes its room from the list's padding.
class AdapterContentDecorator : public Component
{
public:
    TRELLIS_NESTED_ENUM(InsetEdgeType, int, START, END);
    TRELLIS_NESTED_ENUM(PaddingMode, int, DO_NOT_CONTROL, ONCE_AT_INIT, ADAPTIVE);

    // Comes before the list is initialised.
    virtual void OnSetup(RecyclingList& adapter);
    virtual void AdaptToPadding();
    void SetPadding(double myNewSize);

protected:
    void LateUpdate() override;

private:
    float MeasureSize() const;
    void Follow();

    InsetEdgeType m_insetEdge = InsetEdgeType::START;
    float m_inset = 0;
    PaddingMode m_paddingAtInsetEdge = PaddingMode::ONCE_AT_INIT;
    Ref<RecyclingList> m_adapter;

    TRELLIS_DESCRIBE(AdapterContentDecorator, m_insetEdge, m_inset, m_paddingAtInsetEdge)
};

// What the page of a novel shows above its episodes.
class NovelInformationContentainer final : public AdapterContentDecorator
{
};

}
