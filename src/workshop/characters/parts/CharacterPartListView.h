#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "workshop/characters/parts/PartListEntry.h"

namespace Plumvine::Workshop
{

class CharacterPartListAdapter;
class Wardrobe;

// The third step of the editor's panel: it lists a category, and turns taps into changes of the wardrobe.
class CharacterPartListView final : public CorvelleBehaviour
{
public:
    void Setup(Ref<Wardrobe>);
    void RefreshList(CharacterPartCategory);

    // Renders the presets' portraits one after another, those of the wardrobe's gender first.
    Task<> InitPresetPortraitTexture();

    Signal<> SelectedPartChanged;
    Signal<CharacterPartCategory> SelectedEquipPartCategory; // Of a part that was tapped in the list of what is worn.
    Signal<> DyeingClicked;

private:
    void OnPartSelected(PartListEntry const&);
    CharacterPartItemModel_Preset const* NextPresetToPortray() const;

    Ref<CharacterPartListAdapter> m_adapter;
    Ref<Wardrobe> m_wardrobe;

    TRELLIS_DESCRIBE(CharacterPartListView, m_adapter)
};

}
