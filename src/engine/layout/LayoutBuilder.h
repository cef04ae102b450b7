#pragma once

#include "engine/layout/MemberAccess.h"
#include "engine/layout/XmlElement.h"

namespace Trellis
{

class Placement;

// Makes objects of the elements of one layout file. An Include gets a builder of its own, so its fields bind inside it.
class LayoutBuilder
{
public:
    // The objects are bound; their hooks have not run.
    static SceneObject& Build(std::string_view path, SceneObject* parent);

    // A file is parsed once; this has it read again.
    static void Forget(std::string_view path);

private:
    // The children of an Include, which its layout takes in at its Slot.
    struct Filling
    {
        XmlElement const& Include;
        LayoutBuilder& Outer;
        bool IsUsed = false;
    };

    explicit LayoutBuilder(Filling* filling)
        : m_filling(filling)
    {
    }

    int Depth() const { return m_filling ? m_filling->Outer.Depth() + 1 : 0; }

    void BuildElement(XmlElement const&, SceneObject&);
    void BuildChildren(XmlElement const&, SceneObject& parent);
    void Populate(XmlElement const&, SceneObject&, Placement&);
    void ApplyAttributes(XmlElement const&, SceneObject&, Placement&, std::span<MemberAccess const> records) const;
    void BindField(std::string_view path, SceneObject&);
    MemberAccess Resolve(std::string_view path, SceneObject&);
    std::optional<MemberAccess> FindInScopes(std::string_view name, SceneObject&) const;
    MemberAccess Enter(MemberAccess const& vector, std::optional<size_t> index);

    Filling* m_filling;
    std::vector<MemberAccess> m_scopes; // The enclosing components and records, the nearest last.
    std::vector<void const*> m_openVectors; // Those with an element among the scopes, which must not move.
};

}
