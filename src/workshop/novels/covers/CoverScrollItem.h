#pragma once

#include "core/ObjectSwitcher.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/novels/covers/CoverPictures.h"

namespace Plumvine::Workshop
{

// A cell of the cover grid. It has one of three looks, the empty one until it is given an entry.
class CoverScrollItem final : public Component
{
public:
    void Setup(CoverPictures, Callback<> onClick, Callback<> onChange, Callback<> onDelete);

    // An empty cover changes nothing.
    void UpdateUI(ICoverItemModel const&);
    void SetSelected(bool isSelected);

private:
    enum class CoverType
    {
        NONE,
        TEMPLATE,
        UPLOADED,
    };

    struct WidgetBase
    {
        Ref<SceneObject> Root;

        virtual ~WidgetBase() = default;
        void SetActive(bool) const;

        TRELLIS_DESCRIBE(WidgetBase, Root)
    };

    // A look that can bear the mark.
    struct ISelectable : WidgetBase
    {
        virtual void SetSelected(bool isSelected);

        TRELLIS_DESCRIBE_DERIVED(ISelectable, WidgetBase)
    };

    using UploadWidget = WidgetBase;
    using EmptyWidget = ISelectable;

    struct ButtonWidget : WidgetBase
    {
        Ref<Button> ChangeButton;
        Ref<Button> DeleteButton;

        TRELLIS_DESCRIBE_DERIVED(ButtonWidget, WidgetBase, ChangeButton, DeleteButton)
    };

    // The author's own cover has its buttons while it is marked.
    struct CoverWidget : ISelectable
    {
        Ref<RawImage> Image;
        ButtonWidget Buttons;
        CoverType Type = CoverType::NONE;

        void SetSelected(bool isSelected) override;

        TRELLIS_DESCRIBE_DERIVED(CoverWidget, ISelectable, Image, Buttons)
    };

    void OnCreated() override;
    void ShowCover(SelectableCover const&);

    Ref<Button> m_button;
    EmptyWidget m_emptyWidget;
    UploadWidget m_uploadWidget;
    CoverWidget m_coverWidget;

    ObjectSwitcher<WidgetBase> m_objectSwitcher;
    CoverPictures m_pictures;
    LatestLoad m_load{this};

    TRELLIS_DESCRIBE(CoverScrollItem, m_button, m_emptyWidget, m_uploadWidget, m_coverWidget);
};

}
