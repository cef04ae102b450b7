/*
 * Draws a grid that shows one character in many motions or expressions. The sheet loads the
 * skeletons named by the parts below its node and gathers them into one outfit, with the bone part
 * as the rig. It then goes through the rig's animations and makes a cell for each one that fits
 * its mode. Each cell has its own animated character and paints it directly, mapped from a
 * rectangle in skeleton units.
 */
#include "engine/assets/AssetHandle.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/Renderer.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/text/Text.h"
#include "player/characters/Outfit.h"

namespace Plumvine
{

using namespace Spine;

// One thing that the character of a sheet wears.
class SheetPart : public Component
{
public:
    PartsType Type = PartsType::None;
    // Without the ending "_SkeletonData", which the sheet adds when it loads the asset.
    std::string Asset;
    Color Main = Color::White();
    Color Shadow = Color::White();

    TRELLIS_DESCRIBE(SheetPart, Type, Asset, Main, Shadow)
};

TRELLIS_COMPONENT(SheetPart);

// Shows the character of its own object on a canvas, where no camera sees it.
class SheetCell : public Graphic
{
public:
    void Show(Outfit const& outfit, std::string_view motion, std::string_view face, Rect view)
    {
        m_view = view;
        m_character = Node().Add<CorvelleSkeletonAnimation>();
        Dress(*m_character, outfit);
        m_character->PlayAnimation(motion, face);
    }

    void Paint(Renderer& renderer) override
    {
        auto const local = renderer.Transform();
        // Until Show has run there is no character, so the cell paints nothing.
        if (!m_character || !renderer.IsVisible(Node().LocalRect()))
            return;
        // The transform found on entry is put back after painting, or whatever is drawn next would
        // be mapped as well.
        renderer.SetTransform(local * MapOnto(m_view, Node().LocalRect()));
        m_character->Paint(renderer);
        renderer.SetTransform(local);
    }

private:
    Ref<CorvelleSkeletonAnimation> m_character;
    Rect m_view;
};

TRELLIS_COMPONENT(SheetCell);

// Fills its grid with one cell for each expression, or each motion, that the rig has.
class CharacterSheet : public Component
{
    void Start() override { Run(FillAsync()); }

    Task<> FillAsync()
    {
        auto const parts = Node().FindAllDown<SheetPart>();
        // Every load is started before the first wait, so they can overlap. The waits follow the
        // order of the parts, which keeps outfit.Parts in that order whichever load ends first.
        std::vector<AssetHandle> loads;
        for (auto const& part : parts)
            loads.push_back(AssetHandle::Load<SkeletonData>(part->Asset + "_SkeletonData"));

        Outfit outfit;
        for (size_t index = 0; index < parts.size(); ++index)
        {
            co_await loads[index].WaitAsync({}, DestroyToken());
            auto const& part = *parts[index];
            // The bone part supplies the rig and its colours are not used. With several bone parts
            // the last one wins.
            if (part.Type == PartsType::Bone)
                outfit.Rig = loads[index].Result<SkeletonData>();
            else
                outfit.Parts.push_back({part.Type, loads[index].Result<SkeletonData>(), part.Main, part.Shadow});
        }
        // Without a bone part there are no animations to list, and the grid stays empty.
        if (outfit.Rig)
            AddCells(outfit);
    }

    void AddCells(Outfit const& outfit)
    {
        using namespace Spine::Const::Animation;
        constexpr std::string_view loopSuffix = "_Loop";
        std::string_view const prefix = m_faces ? "Ani_Face_" : "Ani_";
        for (auto const& [fullName, animation] : outfit.Rig->Animations)
        {
            if (!fullName.ends_with(loopSuffix) || fullName.starts_with("Ani_Face_") != m_faces)
                continue;
            auto const name = std::string_view(fullName).substr(0, fullName.size() - loopSuffix.size());
            auto const cell = Instantiate("Gallery/Frame/SheetCell", &Node());
            // Takes the piece between the prefix and the next underscore. For "Ani_Face_Smile_01"
            // the prefix has 9 characters and the next underscore is at 14, so 5 characters give
            // "Smile". With no further underscore, find returns npos and substr stops at the end
            // of the name.
            cell->FindDown<Text>()->SetText(name.substr(prefix.size(), name.find('_', prefix.size()) - prefix.size()));

            auto const figure = cell->FindDown<SheetCell>();
            figure->Node().ChangeHints([&](LayoutHints& hints) { hints.Aspect = m_view.Width / m_view.Height; });
            // One of the two varies from cell to cell while the other stays idle.
            figure->Show(outfit, m_faces ? IDLE_MOTION_NAME : name, m_faces ? name : IDLE_FACIAL_NAME, m_view);
        }
    }

    bool m_faces = false;
    Rect m_view; // In the units of the skeleton.

    TRELLIS_DESCRIBE(CharacterSheet, m_faces, m_view)
};

TRELLIS_COMPONENT(CharacterSheet);

}
